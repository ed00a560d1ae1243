#include "engine/content/builder.h"
#include "engine/content/template_kinds.h"

namespace play {

namespace {

std::vector<const TemplateKind*>& Kinds() {
  static auto& kinds = *new std::vector<const TemplateKind*>();
  return kinds;
}

/// A file that has been read, but whose objects the main thread has yet to make.
struct Draft {
  std::unique_ptr<Plan> plan;  // of a JSON file
  std::unique_ptr<Builder> builder;
  AssetSource source;  // of any other file
  std::shared_ptr<void> read;
};

std::shared_ptr<void> ReadDraft(const AssetSource& source) {
  auto draft = std::make_shared<Draft>();
  if (const TemplateKind* kind = TemplateKindOf(source.path)) {
    draft->source = source;
    draft->read = kind->read(source);
  } else {
    draft->plan = Plan::OfTemplate(
        Document::Parse(source.path, {reinterpret_cast<const char*>(source.bytes.data()), source.bytes.size()}));
  }
  return draft;
}

std::shared_ptr<void> FinishDraft(const std::shared_ptr<void>& read, bool now) {
  Draft& draft = *static_cast<Draft*>(read.get());
  auto made = std::make_shared<Template>();
  if (const TemplateKind* kind = TemplateKindOf(draft.source.path)) {
    made->root = kind->build(draft.read, draft.source);
    made->files = {draft.source.path};
    return made;
  }
  if (!draft.builder) draft.builder = std::make_unique<Builder>(std::move(draft.plan));
  if (now) draft.builder->Wait();
  else if (!draft.builder->Ready()) return nullptr;
  draft.builder->Build(-1);
  draft.builder->LogFaults();
  made->root = std::move(draft.builder->TakeRoots().at(0));
  made->files = draft.builder->files();
  return made;
}

const AssetKind templateKind("template", typeid(Template), {}, ReadDraft, FinishDraft);

}  // namespace

TemplateKind::TemplateKind(std::vector<std::string> extensions, std::shared_ptr<void> (*read)(const AssetSource&),
                           std::unique_ptr<Object> (*build)(const std::shared_ptr<void>&, const AssetSource&))
    : extensions(std::move(extensions)), read(read), build(build) {
  Kinds().push_back(this);
}

Template::~Template() = default;

const std::vector<std::string>& TemplateExtensions() {
  static const std::vector<std::string> all = [] {
    std::vector<std::string> extensions{".json"};
    for (const TemplateKind* kind : Kinds())
      extensions.insert(extensions.end(), kind->extensions.begin(), kind->extensions.end());
    return extensions;
  }();
  return all;
}

const TemplateKind* TemplateKindOf(std::string_view file) {
  for (const TemplateKind* kind : Kinds())
    for (const std::string& extension : kind->extensions)
      if (file.size() > extension.size() && file.ends_with(extension)) return kind;
  return nullptr;
}

}  // namespace play
