/*
 * Lets content choose the type of a record by name. Static RecordKind objects enter themselves in
 * one shared list, and AnyRecord looks a name up there, among the kinds of its own base. It then
 * creates, copies, reads and writes the record through the kind's function pointers, so this code
 * needs no knowledge of the concrete types.
 */
#include "engine/content/polymorphic.h"

#include <nlohmann/json.hpp>

#include "engine/content/document.h"
#include "engine/content/folder.h"
#include "engine/content/json_fields.h"
#include "engine/core/suggest_name.h"

namespace play {

namespace {

// Created on first use, because static constructors in other .cpp files call this in an
// unspecified order. It is never destroyed, so it also outlives every static object.
std::vector<const RecordKind*>& Kinds() {
  static auto& kinds = *new std::vector<const RecordKind*>();
  return kinds;
}

}  // namespace

RecordKind::RecordKind(std::string name, const std::type_info& base, const FieldKind& (*fieldKind)(),
                       std::shared_ptr<void> (*make)(), void* (*downcast)(void*))
    : name(std::move(name)), base(&base), fieldKind(fieldKind), make(make), downcast(downcast) {
  Kinds().push_back(this);
}

const RecordKind& RecordKind::Find(const std::string& name, const std::type_info& base) {
  std::vector<std::string_view> names;
  for (const RecordKind* kind : Kinds()) {
    // Kinds of other bases are neither matched nor suggested, so two bases may each have a kind of
    // the same name.
    if (*kind->base != base) continue;
    if (kind->name == name) return *kind;
    names.push_back(kind->name);
  }
  throw FieldError("there is no " + TypeName(base) + " of the kind \"" + name + "\"" + SuggestName(name, names));
}

AnyRecord& AnyRecord::operator=(const AnyRecord& other) {
  if (this == &other) return *this;
  // The copy is completed before any member changes, so an exception from making or copying leaves
  // this record as it was.
  std::shared_ptr<void> copy = other.kind_ ? other.kind_->make() : nullptr;
  if (copy)
    other.kind_->fieldKind().copy(other.kind_->downcast(copy.get()), other.kind_->downcast(other.record_.get()));
  record_ = std::move(copy);
  kind_ = other.kind_;
  return *this;
}

void AnyRecord::Read(FieldReader& reader, const std::type_info& base) {
  if (reader.valueType() == FieldReader::ValueType::Null) {
    record_ = nullptr;
    kind_ = nullptr;
    return;
  }
  if (reader.valueType() == FieldReader::ValueType::Text) {  // the name of a file with the record
    const std::string name = reader.Text();
    const std::array<std::string, 1> json{".json"};
    const std::string file = FindContent(name, json);
    if (file.empty()) throw FieldError("there is no file \"" + name + "\"" + SuggestContent(name, json));
    const std::shared_ptr<const Document> document = ReadDocument(file);
    JsonReader record(document->json);
    // The file's content goes through the same steps, so it may be null or name a further file.
    return Read(record, base);
  }
  if (reader.valueType() != FieldReader::ValueType::Map)
    throw FieldError("a kind with its fields is needed: {\"KIND\": {}}");
  // If a template names one kind, and a file that builds on it names another, the map has both. The last one counts.
  std::size_t remaining = reader.Count();
  if (remaining == 0) throw FieldError("a kind with its fields is needed: {\"KIND\": {}}");
  reader.ForEach([&](std::string_view name, FieldReader& fields) {
    // With two members, the count drops to 1 at the first, which is skipped, and to 0 at the
    // second, which is read.
    if (--remaining > 0) return;
    const RecordKind& kind = RecordKind::Find(std::string(name), base);
    // A record that already has this kind is kept, so fields that the content omits retain their
    // values. Another kind starts from a new record.
    if (kind_ != &kind) {
      record_ = kind.make();
      kind_ = &kind;
    }
    kind.fieldKind().read(fields, kind.downcast(record_.get()));
  });
}

void AnyRecord::Write(FieldWriter& writer) const {
  if (!kind_) return writer.Null();
  writer.BeginMap();
  writer.Name(kind_->name);
  kind_->fieldKind().write(writer, kind_->downcast(record_.get()));
  writer.EndMap();
}

}  // namespace play
