#pragma once

#include <cstddef>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/routine.h"

namespace play {

class FieldReader;
class FieldWriter;
class Object;
using Bytes = std::vector<std::byte>;

/// A thing read from content/ (a text, a table, a model, a sound), shared by all who hold it. An authored field of
/// this type takes a path or key; paths are without extension and found without regard to case.
template <class T> class Asset {
 public:
  using AssetOf = T;
  Asset() = default;
  Asset(std::nullptr_t) {}
  Asset(std::shared_ptr<T> value, std::string path = {}) : value_(std::move(value)), path_(std::move(path)) {}

  T* get() const { return value_.get(); }
  T* operator->() const { return value_.get(); }
  T& operator*() const { return *value_; }
  explicit operator bool() const { return value_ != nullptr; }
  const std::shared_ptr<T>& shared() const { return value_; }
  const std::string& path() const { return path_; }  // as content names it
  bool operator==(const Asset& other) const { return value_ == other.value_; }

 private:
  std::shared_ptr<T> value_;
  std::string path_;
};

std::shared_ptr<void> ReadAsset(FieldReader& reader, const std::type_info& type, std::string& path);
void WriteAsset(FieldWriter& writer, const std::string& path);
template <class T> void ReadField(FieldReader& reader, Asset<T>& value) {
  std::string path;
  std::shared_ptr<void> read = ReadAsset(reader, typeid(T), path);
  value = Asset<T>(std::static_pointer_cast<T>(std::move(read)), std::move(path));
}
template <class T> void WriteField(FieldWriter& writer, const Asset<T>& value) { WriteAsset(writer, value.path()); }

/// How one kind of asset is read. An engine part adds its kinds in a .cpp:
///   DEFINE_ASSET(Texture, ".png", ".jpg")        // with std::shared_ptr<Texture> Texture::Read(const AssetSource&)
/// Read runs on the worker thread: it decodes and touches nothing else (but it may `Load` what the file names); it
/// throws std::runtime_error with the reason when the file can't be read. What must happen on the main thread
/// (sending to the GPU) happens at the first use.
struct AssetSource {
  std::string path;  // with extension, below content/
  std::string part;  // what stands behind "#" in the name: one mesh or clip of a file
  Bytes bytes;
};
struct AssetKind {
  std::string name;
  const std::type_info* type;
  std::vector<std::string> extensions;
  std::shared_ptr<void> (*read)(const AssetSource& source);
  /// Turns what was read into the asset, on the main thread; null: later, unless it has to be now.
  std::shared_ptr<void> (*finish)(const std::shared_ptr<void>& read, bool now);
  AssetKind(std::string name, const std::type_info& type, std::vector<std::string> extensions,
            std::shared_ptr<void> (*read)(const AssetSource&),
            std::shared_ptr<void> (*finish)(const std::shared_ptr<void>&, bool) = nullptr);
};
#define DEFINE_ASSET(Type, ...)                   \
  static const ::play::AssetKind assetKind##Type( \
      #Type, typeid(Type), {__VA_ARGS__},         \
      [](const ::play::AssetSource& source) -> std::shared_ptr<void> { return Type::Read(source); });

/// A file that describes a tree of objects in another form than JSON (a model) stands wherever a template can.
/// `read` runs on the worker and returns what builds the tree; `build` runs on the main thread.
struct TemplateKind {
  std::vector<std::string> extensions;
  std::shared_ptr<void> (*read)(const AssetSource& source);
  std::unique_ptr<Object> (*build)(const std::shared_ptr<void>& readResult, const AssetSource& source);
  TemplateKind(std::vector<std::string> extensions, std::shared_ptr<void> (*read)(const AssetSource&),
               std::unique_ptr<Object> (*build)(const std::shared_ptr<void>&, const AssetSource&));
};

/// Loading that is under way: `co_await request`, or ask it. It keeps what it has loaded until it is released.
class RequestBase {
 public:
  struct State;
  bool done() const;
  bool succeeded() const;
  const std::string& error() const;  // why not, for people
  float progress() const;            // 0..1
  void Release();
  void LogFailure() const;  // its error, if it has one

 protected:
  std::shared_ptr<State> state_;
  std::shared_ptr<void> Result(std::size_t index) const;
  std::size_t Count() const;
  const std::string& PathOf(std::size_t index) const;
  static std::shared_ptr<State> Begin(std::span<const std::string> names, const std::type_info& type);
  void Finish();  // blocks until it is done
};
template <class T> class Request : public RequestBase {
 public:
  Request() = default;
  /// A path or a key; several keys give every asset that carries them all.
  explicit Request(std::string name) : Request(std::vector<std::string>{std::move(name)}) {}
  explicit Request(const std::vector<std::string>& names) { state_ = Begin(names, typeid(T)); }
  Asset<T> result() const { return Count() > 0 ? At(0) : Asset<T>(); }
  std::vector<Asset<T>> results() const {
    std::vector<Asset<T>> all;
    for (std::size_t i = 0; i < Count(); ++i) all.push_back(At(i));
    return all;
  }
  Request& Wait() {
    Finish();
    return *this;
  }

 private:
  Asset<T> At(std::size_t index) const { return {std::static_pointer_cast<T>(Result(index)), PathOf(index)}; }
};
inline auto operator co_await(const RequestBase& request) {
  return Until([request] { return request.done(); });
}

/// Loads at once. Nothing is thrown: without it the asset is empty and the reason is in the log.
template <class T> Asset<T> Load(std::string name) {
  Request<T> request(std::move(name));
  request.Wait().LogFailure();
  return request.result();
}

/// Drops what no request and no object holds any more.
void UnloadUnused();

/// Whatever is asked for in one frame is there at the begin of the next one, however long that takes: for runs that
/// must go the same way each time.
void SetSteadyLoading(bool steady);

// Beside these, `Request<Bytes>` gives any file as it is, `Request<Json>` a parsed one (with <nlohmann/json.hpp>).

/// A text file, with its line ends as they are.
struct TextAsset {
  std::string text;
  static std::shared_ptr<TextAsset> Read(const AssetSource& source);
};
/// A tree of objects to copy: `Copy(*prefab->root, parent)`.
struct Template {
  std::unique_ptr<Object> root;
  std::vector<std::string> files;  // that it is made of
  ~Template();
};

}  // namespace play
