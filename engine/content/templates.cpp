/*
 * Loads templates in two steps: ReadDraft parses or reads the file, and FinishDraft makes the
 * objects from the draft. JSON files go through a Plan and a Builder; files with another known
 * extension go through the TemplateLoader that registered it. The draft carries the state between
 * the steps, and also between repeated calls of FinishDraft.
 */
#include "engine/content/builder.h"
#include "engine/content/template_loaders.h"

namespace play {

namespace {

std::vector<const TemplateLoader*>& Loaders() {
  // Created on first use, because TemplateLoaders in other .cpp files may register before the
  // statics of this one are initialized.
  static auto& loaders = *new std::vector<const TemplateLoader*>();
  return loaders;
}

/// A file that has been read, but whose objects the main thread has yet to make.
struct Draft {
  std::unique_ptr<Plan> plan;  // of a JSON file
  std::unique_ptr<Builder> builder;
  AssetSource source;  // of any other file
  std::shared_ptr<void> readResult;
};

std::shared_ptr<void> ReadDraft(const AssetSource& source) {
  auto draft = std::make_shared<Draft>();
  if (const TemplateLoader* loader = FindTemplateLoader(source.path)) {
    // Set only for files with a loader. FinishDraft looks at this path to tell the two kinds of
    // draft apart.
    draft->source = source;
    draft->readResult = loader->read(source);
  } else {
    draft->plan = Plan::OfTemplate(
        Document::Parse(source.path, {reinterpret_cast<const char*>(source.bytes.data()), source.bytes.size()}));
  }
  return draft;
}

std::shared_ptr<void> FinishDraft(const std::shared_ptr<void>& readDraft, bool now) {
  Draft& draft = *static_cast<Draft*>(readDraft.get());
  auto made = std::make_shared<Template>();
  if (const TemplateLoader* loader = FindTemplateLoader(draft.source.path)) {
    made->root = loader->build(draft.readResult, draft.source);
    made->files = {draft.source.path};
    return made;
  }
  // The plan is moved into the builder, so this may happen only once. Later calls for the same
  // draft continue with that builder.
  if (!draft.builder) draft.builder = std::make_unique<Builder>(std::move(draft.plan));
  // With `now`, this blocks until the builder can go on. Otherwise a null result means "not ready
  // yet", and the draft stays usable for another call.
  if (now) draft.builder->Wait();
  else if (!draft.builder->Ready()) return nullptr;
  draft.builder->Build(-1);
  draft.builder->LogFaults();
  // A template has one root, so only the first is taken.
  made->root = std::move(draft.builder->TakeRoots().at(0));
  made->files = draft.builder->files();
  return made;
}

const AssetLoader templateLoader("template", typeid(Template), {}, ReadDraft, FinishDraft);

}  // namespace

TemplateLoader::TemplateLoader(std::vector<std::string> extensions, std::shared_ptr<void> (*read)(const AssetSource&),
                               std::unique_ptr<Object> (*build)(const std::shared_ptr<void>&, const AssetSource&))
    : extensions(std::move(extensions)), read(read), build(build) {
  // The list keeps the bare pointer, so a loader has to live as long as templates are loaded, as a
  // static object does.
  Loaders().push_back(this);
}

Template::~Template() = default;

const std::vector<std::string>& TemplateExtensions() {
  // Collected once, on the first call. A loader that registers after that is missing from this
  // list, although FindTemplateLoader still finds it.
  static const std::vector<std::string> all = [] {
    std::vector<std::string> extensions{".json"};
    for (const TemplateLoader* loader : Loaders())
      extensions.insert(extensions.end(), loader->extensions.begin(), loader->extensions.end());
    return extensions;
  }();
  return all;
}

const TemplateLoader* FindTemplateLoader(std::string_view file) {
  // If two loaders have the same extension, the one that registered first gets the file. A name
  // that consists of nothing but the extension doesn't match.
  for (const TemplateLoader* loader : Loaders())
    for (const std::string& extension : loader->extensions)
      if (file.size() > extension.size() && file.ends_with(extension)) return loader;
  return nullptr;
}

}  // namespace play
