#pragma once

#include <memory>
#include <string>

#include "engine/core/fields.h"

namespace play {

/// One of several kinds of records that derive from the same base. Content names the kind: {"RunLength": {…}}.
struct RecordKind {
  std::string name;
  const std::type_info* base;
  const FieldKind& (*fieldKind)();  // of the record
  std::shared_ptr<void> (*make)();  // returns a pointer to the base
  void* (*downcast)(void* base);    // turns a pointer to the base into one to the record
  RecordKind(std::string name, const std::type_info& base, const FieldKind& (*fieldKind)(),
             std::shared_ptr<void> (*make)(), void* (*downcast)(void*));
  static const RecordKind& Find(const std::string& name, const std::type_info& base);  // throws FieldError
};

/// Write this once in the .cpp of each kind: DEFINE_RECORD(RunLength, Goal)
#define DEFINE_RECORD(Type, Base)                                                                         \
  static const ::play::RecordKind recordKind##Type(                                                       \
      #Type, typeid(Base), &::play::KindOf<Type>,                                                         \
      []() -> std::shared_ptr<void> { return std::static_pointer_cast<Base>(std::make_shared<Type>()); }, \
      [](void* base) -> void* { return static_cast<Type*>(static_cast<Base*>(base)); });

/// The part of Polymorphic that is the same for every base.
class AnyRecord {
 public:
  AnyRecord() = default;
  AnyRecord(const AnyRecord& other) { *this = other; }
  AnyRecord(AnyRecord&&) noexcept = default;
  AnyRecord& operator=(const AnyRecord& other);
  AnyRecord& operator=(AnyRecord&&) noexcept = default;
  explicit operator bool() const { return record_ != nullptr; }

 protected:
  void Read(FieldReader& reader, const std::type_info& base);
  void Write(FieldWriter& writer) const;
  std::shared_ptr<void> record_;
  const RecordKind* kind_ = nullptr;
};

/// An authored field of the type Polymorphic<Base> has a record of any kind that derives from Base, or none. A copy of
/// the field has its own copy of the record. Instead of the record, content may name a file that contains it.
template <class Base> class Polymorphic : public AnyRecord {
 public:
  Base* get() const { return static_cast<Base*>(record_.get()); }
  Base* operator->() const { return get(); }
  Base& operator*() const { return *get(); }
  friend void ReadField(FieldReader& reader, Polymorphic& value) { value.Read(reader, typeid(Base)); }
  friend void WriteField(FieldWriter& writer, const Polymorphic& value) { value.Write(writer); }
};

}  // namespace play
