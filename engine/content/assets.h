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

/// Something that is read from content/, such as a text, a table, a model or a sound. Everybody who loads the same file
/// shares it. In content, a field of this type is written as a path or a key. Paths have no extension, and upper or
/// lower case doesn't matter.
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
  std::shared_ptr<void> asset = ReadAsset(reader, typeid(T), path);
  value = Asset<T>(std::static_pointer_cast<T>(std::move(asset)), std::move(path));
}
template <class T> void WriteField(FieldWriter& writer, const Asset<T>& value) { WriteAsset(writer, value.path()); }

/// The file from which an asset is read.
struct AssetSource {
  std::string path;  // relative to content/, with the extension
  std::string part;  // the text after "#" in the name: one mesh or clip of the file
  Bytes bytes;
};

/// Reads one kind of asset. Each part of the engine defines its loaders in a .cpp:
///   DEFINE_ASSET(Texture, ".png", ".jpg")        // with std::shared_ptr<Texture> Texture::Read(const AssetSource&)
/// Read runs on the worker thread, or on any thread that waits for the asset. So it only decodes the file and uses
/// nothing else of the game, but it may `Load` other assets that the file names. If the file can't be read, it throws
/// std::runtime_error with the reason. Work for the main thread, such as uploading a texture to the GPU, is left until
/// the asset is first used.
struct AssetLoader {
  std::string name;
  const std::type_info* type;
  std::vector<std::string> extensions;
  std::shared_ptr<void> (*read)(const AssetSource& source);
  /// Turns the result of `read` into the asset, on the main thread. Unless `now` is set, it may return null, and is
  /// then called again in the next frame.
  std::shared_ptr<void> (*finish)(const std::shared_ptr<void>& readResult, bool now);
  AssetLoader(std::string name, const std::type_info& type, std::vector<std::string> extensions,
              std::shared_ptr<void> (*read)(const AssetSource&),
              std::shared_ptr<void> (*finish)(const std::shared_ptr<void>&, bool) = nullptr);
};
#define DEFINE_ASSET(Type, ...)                       \
  static const ::play::AssetLoader assetLoader##Type( \
      #Type, typeid(Type), {__VA_ARGS__},             \
      [](const ::play::AssetSource& source) -> std::shared_ptr<void> { return Type::Read(source); });

/// A file format other than JSON that describes a tree of objects, such as a model. These files can be used wherever a
/// template can. `read` runs on the same threads as AssetLoader::read. `build` gets its result, and makes the objects
/// on the main thread.
struct TemplateLoader {
  std::vector<std::string> extensions;
  std::shared_ptr<void> (*read)(const AssetSource& source);
  std::unique_ptr<Object> (*build)(const std::shared_ptr<void>& readResult, const AssetSource& source);
  TemplateLoader(std::vector<std::string> extensions, std::shared_ptr<void> (*read)(const AssetSource&),
                 std::unique_ptr<Object> (*build)(const std::shared_ptr<void>&, const AssetSource&));
};

/// A request to load assets. Wait for it with `co_await request`, or check done() in every frame. The assets stay
/// loaded at least until the request is released.
class AssetRequestBase {
 public:
  struct State;
  bool done() const;
  bool succeeded() const;
  const std::string& error() const;  // why it failed, in words for people
  float progress() const;            // 0..1
  void Release();
  void LogFailure() const;  // logs error(), if there is one

 protected:
  std::shared_ptr<State> state_;
  std::shared_ptr<void> Result(std::size_t index) const;
  std::size_t Count() const;
  const std::string& PathOf(std::size_t index) const;
  static std::shared_ptr<State> Begin(std::span<const std::string> names, const std::type_info& type);
  void WaitUntilDone();
};
template <class T> class AssetRequest : public AssetRequestBase {
 public:
  AssetRequest() = default;
  /// Takes a path or a key of content/keys.json. Several keys load every asset that has all of these keys.
  explicit AssetRequest(std::string name) : AssetRequest(std::vector<std::string>{std::move(name)}) {}
  explicit AssetRequest(const std::vector<std::string>& names) { state_ = Begin(names, typeid(T)); }
  Asset<T> result() const { return Count() > 0 ? At(0) : Asset<T>(); }
  std::vector<Asset<T>> results() const {
    std::vector<Asset<T>> all;
    for (std::size_t i = 0; i < Count(); ++i) all.push_back(At(i));
    return all;
  }
  AssetRequest& Wait() {
    WaitUntilDone();
    return *this;
  }

 private:
  Asset<T> At(std::size_t index) const { return {std::static_pointer_cast<T>(Result(index)), PathOf(index)}; }
};

/// A request for a kind of asset that is known only at run time.
class AnyAssetRequest : public AssetRequestBase {
 public:
  AnyAssetRequest(const std::string& name, const std::type_info& type) { state_ = Begin({&name, 1}, type); }
  void Wait() { WaitUntilDone(); }
  std::shared_ptr<void> result() const { return Count() > 0 ? Result(0) : nullptr; }
};
inline auto operator co_await(const AssetRequestBase& request) {
  return Until([request] { return request.done(); });
}

/// Loads an asset before it returns. If that fails, the asset is empty and the log has the reason. Nothing is thrown.
template <class T> Asset<T> Load(std::string name) {
  AssetRequest<T> request(std::move(name));
  request.Wait().LogFailure();
  return request.result();
}

/// Releases all assets that no request and no object uses any more.
void UnloadUnusedAssets();

/// With `synchronous`, everything that is requested in one frame is loaded by the beginning of the next one, however
/// long that takes. This is for runs that must repeat exactly.
void SetSynchronousLoading(bool synchronous);

// `AssetRequest<Bytes>` loads the bytes of any file, and `AssetRequest<Json>` a parsed JSON file (include
// <nlohmann/json.hpp>).

/// A text file, with its line endings unchanged.
struct TextAsset {
  std::string text;
  static std::shared_ptr<TextAsset> Read(const AssetSource& source);
};
/// A tree of objects to copy: `Copy(*prefab->root, parent)`.
struct Template {
  std::unique_ptr<Object> root;
  std::vector<std::string> files;  // the names of all files that it was made from
  ~Template();
};

}  // namespace play
