/*
 * Loads assets on a worker thread and completes them on the main thread. AssetRequestBase::Begin
 * turns names or keys into paths and gets an entry for each from the Store, where requests for the
 * same kind, file and part share one. An entry goes from Queued through Reading and Read to Done:
 * the worker, or a thread that can't go on without the asset, reads it, and then Deliver or a wait
 * on the main thread finishes it. The table, the queue and the waiting list are guarded by mutex_,
 * and changed_ wakes whoever waits for new work or for a read to end.
 */
#include "engine/content/assets.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <nlohmann/json.hpp>
#include <thread>

#include "engine/content/document.h"
#include "engine/content/folder.h"
#include "engine/content/template_loaders.h"
#include "engine/core/fields.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/core/text.h"

namespace play {

namespace {

std::vector<const AssetLoader*>& Loaders() {
  // Loaders register from the constructors of globals, whose order across files isn't fixed, so
  // the list is made at its first use. It is never deleted and so outlives them all.
  static auto& loaders = *new std::vector<const AssetLoader*>();
  return loaders;
}

const std::vector<std::string>& ExtensionsOf(const AssetLoader& loader) {
  return *loader.type == typeid(Template) ? TemplateExtensions() : loader.extensions;
}

/// A file, or a part of it, that has been requested as one kind of asset.
struct Entry {
  // The order matters: WaitUntilDone tests for Read or later, and progress() uses the stage as an
  // index.
  enum Stage { Queued, Reading, Read, Done };
  const AssetLoader* loader = nullptr;
  std::string name;  // as content names it
  std::string file;
  std::string part;
  // Atomic, because IsDone, Deliver and progress() look at it without the lock.
  std::atomic<Stage> stage = Queued;
  // Shows WaitUntilDone whether the asset is being read by the waiting thread itself, which could
  // then wait forever.
  std::thread::id reader;
  // Set while the loader's finish runs, so that a call for the same asset from inside it doesn't
  // start it again.
  bool finishing = false;
  std::shared_ptr<void> value;
  std::string error;
  std::vector<std::string> notes;  // faults of other assets that were loaded while this one was read
};

/// All requested assets, and the thread that reads them.
class Store {
 public:
  Store();
  ~Store();

  std::shared_ptr<Entry> Request(const AssetLoader& loader, const std::string& name);
  bool WaitUntilDone(const std::shared_ptr<Entry>& entry);  // returns false if the asset needs itself
  void Deliver();                                           // called at the beginning of each frame
  void Unload();
  bool synchronous = false;

 private:
  void Work();
  void Read(Entry& entry);
  bool Finish(Entry& entry, bool now);  // on the main thread; returns true once the asset is done

  std::mutex mutex_;
  std::condition_variable changed_;
  std::unordered_map<std::string, std::shared_ptr<Entry>> entries_;
  std::deque<std::shared_ptr<Entry>> queue_;     // for the worker
  std::vector<std::shared_ptr<Entry>> waiting_;  // for Deliver, in the order of the requests
  bool ending_ = false;
  int version_ = -1;  // the ContentVersion() that the entries come from
  std::thread worker_;
};
Global<Store> store;
// It also tells IsDone and WaitUntilDone which thread they are on.
thread_local Store* workerStore = nullptr;  // set only on the worker thread
// The innermost asset that this thread is reading; reads nest when one asset needs another.
thread_local Entry* beingRead = nullptr;

Store& TheStore() { return workerStore ? *workerStore : *store; }

/// Whether the asset can be used. That is usually when the main thread has marked it as Done. The worker thread can't
/// wait for that, so it uses an asset once it has been read, unless its loader has a `finish`.
bool IsDone(const Entry& entry) {
  const Entry::Stage stage = entry.stage;  // read once: meanwhile the main thread may change it from Read to Done
  return stage == Entry::Done || (workerStore && stage == Entry::Read && !entry.loader->finish);
}

Store::Store() {
  frame->begin.Add(+[] { store->Deliver(); });
}

Store::~Store() {
  {
    // Without the lock the worker could test ending_, miss the notice and then sleep, and join
    // would never return.
    const std::lock_guard lock(mutex_);
    ending_ = true;
  }
  changed_.notify_all();
  if (worker_.joinable()) worker_.join();
}

std::shared_ptr<Entry> Store::Request(const AssetLoader& loader, const std::string& name) {
  const std::size_t part = name.find('#');
  const std::string file = FindContent(std::string_view(name).substr(0, part), ExtensionsOf(loader));
  // The kind belongs to the key because one file can be requested as several: a.json as
  // "JSON|a.json" and as "text|a.json". A part keeps its #, as in "JSON|a.json#b".
  const std::string key = loader.name + "|" + file + (part == std::string::npos ? "" : name.substr(part));
  const std::lock_guard lock(mutex_);
  // When the content has changed, the table forgets its entries and everything is read anew.
  // Requests that hold old entries keep them.
  if (std::exchange(version_, ContentVersion()) != ContentVersion()) entries_.clear();
  // A new key gets an empty pointer, which is filled below under the same lock, so two threads
  // can't make two entries for one asset.
  std::shared_ptr<Entry>& entry = entries_[key];
  if (entry) return entry;
  entry = std::make_shared<Entry>();
  entry->loader = &loader;
  entry->name = name;
  entry->file = file;
  if (part != std::string::npos) entry->part = name.substr(part + 1);
  queue_.push_back(entry);
  waiting_.push_back(entry);
  if (!worker_.joinable()) worker_ = std::thread([this] { Work(); });
  changed_.notify_all();
  return entry;
}

void Store::Work() {
  workerStore = this;
  std::unique_lock lock(mutex_);
  for (;;) {
    changed_.wait(lock, [this] { return ending_ || !queue_.empty(); });
    if (ending_) return;
    const std::shared_ptr<Entry> entry = std::move(queue_.front());
    queue_.pop_front();
    // Reader and stage change under the lock that also took the entry off the queue, so a waiting
    // thread can't begin to read it as well.
    entry->reader = std::this_thread::get_id();
    entry->stage = Entry::Reading;
    // A loader may request further assets, which takes the same lock; holding it here would block
    // this thread for good, and the others for the length of the read.
    lock.unlock();
    Read(*entry);
    lock.lock();
  }
}

void Store::Read(Entry& entry) {
  Entry* const outer = std::exchange(beingRead, &entry);
  try {
    entry.value = entry.loader->read({entry.file, entry.part, ReadContent(entry.file)});
    if (!entry.value) entry.error = entry.file + ": there is nothing in it";
  } catch (const std::exception& error) {
    // The file is put in front unless the message begins with it already.
    entry.error = std::string(error.what()).starts_with(entry.file) ? error.what() : entry.file + ": " + error.what();
  }
  beingRead = outer;
  {
    // The stage changes after value and error are written, so whoever sees Read can use them. The
    // lock keeps a waiting thread from missing the notice between its test and its sleep.
    const std::lock_guard lock(mutex_);
    entry.stage = Entry::Read;
  }
  changed_.notify_all();
}

bool Store::Finish(Entry& entry, bool now) {
  if (entry.finishing) return false;
  if (entry.error.empty() && entry.loader->finish) {
    entry.finishing = true;
    try {
      std::shared_ptr<void> finished = entry.loader->finish(entry.value, now);
      // Nothing yet means that finish needs more time. The stage stays Read, and Deliver tries
      // again in the next frame.
      if (!finished) {
        entry.finishing = false;
        return false;
      }
      entry.value = std::move(finished);
    } catch (const std::exception& error) {
      entry.error = error.what();
      entry.value = nullptr;
    }
    entry.finishing = false;
  }
  for (const std::string& note : std::exchange(entry.notes, {})) LogError(note);
  // A failed asset becomes Done too; its error tells the difference.
  entry.stage = Entry::Done;
  return true;
}

bool Store::WaitUntilDone(const std::shared_ptr<Entry>& entry) {
  std::unique_lock lock(mutex_);
  if (entry->stage == Entry::Queued) {  // this thread would only wait, so it reads the asset itself
    // Removed under the lock, or the worker would read it a second time.
    std::erase(queue_, entry);
    entry->reader = std::this_thread::get_id();
    entry->stage = Entry::Reading;
    lock.unlock();
    Read(*entry);
    lock.lock();
  } else if (entry->stage == Entry::Reading && entry->reader == std::this_thread::get_id()) {
    // This thread is reading the asset further up its own stack, so waiting would never end.
    return false;
  }
  changed_.wait(lock, [&] { return entry->stage >= Entry::Read; });
  // Released first, because finish may ask for other assets and so need the lock.
  lock.unlock();
  return IsDone(*entry) || (!workerStore && Finish(*entry, true));
}

void Store::Deliver() {
  std::vector<std::shared_ptr<Entry>> requested;
  {
    const std::lock_guard lock(mutex_);
    if (waiting_.empty()) return;
    // The list is taken out so that assets can be finished without the lock; requests made
    // meanwhile go into the emptied one.
    requested.swap(waiting_);
  }
  std::vector<std::shared_ptr<Entry>> remaining;
  for (const std::shared_ptr<Entry>& entry : requested) {
    if (synchronous) WaitUntilDone(entry);
    if (entry->stage == Entry::Read) Finish(*entry, synchronous);
    if (entry->stage != Entry::Done) remaining.push_back(entry);
  }
  const std::lock_guard lock(mutex_);
  // What isn't done goes back in front of the requests that came meanwhile, which keeps their
  // order.
  waiting_.insert(waiting_.begin(), remaining.begin(), remaining.end());
  std::erase_if(entries_, [](const auto& entry) {
    return entry.second->stage == Entry::Done && !entry.second->error.empty();
  });  // a failed asset is forgotten, so that the next request tries again
}

void Store::Unload() {
  std::vector<std::shared_ptr<Entry>> dropped;  // released without the lock, since they may own other assets
  // Dropping an asset can release the last hold on another, so it looks again until a round finds
  // nothing. If a material alone holds a texture, the first round drops the material and the
  // second the texture.
  do {
    dropped.clear();
    const std::lock_guard lock(mutex_);
    // This list holds entries as well, and a finished one would otherwise look as if it were in
    // use.
    std::erase_if(waiting_, [](const std::shared_ptr<Entry>& entry) { return entry->stage == Entry::Done; });
    std::erase_if(entries_, [&](const auto& each) {
      const std::shared_ptr<Entry>& entry = each.second;
      // One use is the table's own. More uses of the entry mean that a request holds it, more uses
      // of the value that somebody holds the asset itself.
      if (entry->stage != Entry::Done || entry.use_count() > 1 || entry->value.use_count() > 1) return false;
      dropped.push_back(entry);
      return true;
    });
  } while (!dropped.empty());
}

/// The assets that content/keys.json lists for this key. A single asset may be written there without brackets.
std::vector<std::string> PathsWithKey(const std::string& key) {
  std::vector<std::string> paths;
  // The file is optional; without it no key lists anything.
  if (FindContent("keys", std::array<std::string, 1>{".json"}).empty()) return paths;
  const std::shared_ptr<const Document> keys = ReadDocument("keys.json");
  const Json* listed = Member(keys->json, key);
  if (!listed) return paths;
  if (!listed->is_array()) return {String(*listed)};
  for (const Json& path : *listed) paths.push_back(String(path));
  return paths;
}

}  // namespace

struct AssetRequestBase::State {
  std::vector<std::shared_ptr<Entry>> entries;
  // What is wrong with the request itself, such as an unknown name. Faults from reading stay in
  // the entries.
  std::string error;
};

AssetLoader::AssetLoader(std::string name, const std::type_info& type, std::vector<std::string> extensions,
                         std::shared_ptr<void> (*read)(const AssetSource&),
                         std::shared_ptr<void> (*finish)(const std::shared_ptr<void>&, bool))
    : name(std::move(name)), type(&type), extensions(std::move(extensions)), read(read), finish(finish) {
  // Only the address is kept, so a loader has to live as long as assets can be requested.
  Loaders().push_back(this);
}

std::shared_ptr<AssetRequestBase::State> AssetRequestBase::Begin(std::span<const std::string> names,
                                                                 const std::type_info& type) {
  auto state = std::make_shared<State>();
  const auto loader =
      std::find_if(Loaders().begin(), Loaders().end(), [&](const AssetLoader* each) { return *each->type == type; });
  if (loader == Loaders().end()) {
    state->error = "there is no asset kind for " + TypeName(type);
    return state;
  }
  const std::vector<std::string>& extensions = ExtensionsOf(**loader);
  const auto exists = [&](const std::string& name) {
    return !FindContent(std::string_view(name).substr(0, name.find('#')), extensions).empty();
  };
  try {
    std::vector<std::string> paths;
    // A single name that exists as content is taken as a path. Otherwise the names are keys, and
    // an asset must be listed under each of them.
    if (names.size() == 1 && exists(names[0])) paths.push_back(names[0]);
    // The first key fills the list and each further one thins it out: with [a, b] under the first
    // and [b, c] under the second, b is left. The loop is skipped if a path was found and ends
    // once nothing is left.
    for (std::size_t i = 0; i < names.size() && (i == 0 ? paths.empty() : !paths.empty()); ++i) {
      const std::vector<std::string> withKey = PathsWithKey(names[i]);
      if (i == 0) paths = withKey;
      else
        std::erase_if(paths, [&](const std::string& path) {
          return std::none_of(withKey.begin(), withKey.end(),
                              [&](const std::string& other) { return EqualIgnoringCase(path, other); });
        });
    }
    // A key may list assets of several kinds; those that don't exist with an extension of this
    // kind drop out without an error.
    std::erase_if(paths, [&](const std::string& path) { return !exists(path); });
    for (const std::string& path : paths) state->entries.push_back(TheStore().Request(**loader, path));
    if (paths.empty())
      state->error = "there is no " + (*loader)->name + " \"" + Join(names, "\" + \"") + "\"" +
                     (names.size() == 1 ? SuggestContent(names[0], extensions) : "");
  } catch (const std::exception& error) {
    // A failure while looking things up is reported through error(), as one from reading is.
    state->error = error.what();
  }
  return state;
}

bool AssetRequestBase::done() const {
  // An empty request or one that failed at once counts as done, since there is nothing to wait
  // for.
  return !state_ || !state_->error.empty() ||
         std::all_of(state_->entries.begin(), state_->entries.end(),
                     [](const std::shared_ptr<Entry>& entry) { return IsDone(*entry); });
}

bool AssetRequestBase::succeeded() const { return state_ && done() && error().empty(); }

const std::string& AssetRequestBase::error() const {
  static const std::string none;
  // Until all is done another thread may still be writing an entry's error, so it isn't looked at
  // before.
  if (!state_ || !done()) return none;
  for (const std::shared_ptr<Entry>& entry : state_->entries)
    if (!entry->error.empty()) return entry->error;
  return state_->error;
}

float AssetRequestBase::progress() const {
  if (done()) return 1;
  static constexpr float progressOf[] = {0, 0.3f, 0.9f, 1};  // for each Entry::Stage
  float sum = 0;
  for (const std::shared_ptr<Entry>& entry : state_->entries) sum += progressOf[entry->stage];
  // One asset still Queued and one Reading give (0 + 0.3) / 2 = 0.15. The division is safe from 0,
  // because a request without entries has an error and was done above.
  return sum / static_cast<float>(state_->entries.size());
}

void AssetRequestBase::Release() { state_.reset(); }

void AssetRequestBase::LogFailure() const {
  if (error().empty()) return;
  if (beingRead) beingRead->notes.push_back(beingRead->file + ": " + error());  // only the main thread may log
  else LogError(error());
}

std::size_t AssetRequestBase::Count() const { return succeeded() ? state_->entries.size() : 0; }
std::shared_ptr<void> AssetRequestBase::Result(std::size_t index) const { return state_->entries.at(index)->value; }
const std::string& AssetRequestBase::PathOf(std::size_t index) const { return state_->entries.at(index)->name; }

void AssetRequestBase::WaitUntilDone() {
  if (!state_) return;
  for (const std::shared_ptr<Entry>& entry : state_->entries)
    if (!TheStore().WaitUntilDone(entry)) state_->error = entry->file + " needs itself";
}

void UnloadUnusedAssets() {
  store->Unload();
  ClearDocumentCache();
}

void SetSynchronousLoading(bool synchronous) { store->synchronous = synchronous; }

// ---- fields

std::shared_ptr<void> ReadAsset(FieldReader& reader, const std::type_info& type, std::string& path) {
  if (reader.valueType() == FieldReader::ValueType::Null) return nullptr;
  // Stored before loading, so the caller has the path even if the asset fails and this throws.
  path = reader.Text();
  if (path.empty()) return nullptr;
  AnyAssetRequest request(path, type);
  // This can run while another asset is being read. The thread then reads the needed one itself if
  // it is still queued, instead of waiting for a worker that may be this very thread.
  request.Wait();
  if (!request.succeeded()) throw FieldError(request.error());
  return request.result();
}

void WriteAsset(FieldWriter& writer, const std::string& path) {
  // Null is what ReadAsset takes for no asset, so an empty path survives writing and reading.
  if (path.empty()) writer.Null();
  else writer.Text(path);
}

// ---- loaders that need no other part of the engine

namespace {

std::string_view TextIn(const AssetSource& source) {
  // A view into the source's bytes, valid only as long as they are.
  return {reinterpret_cast<const char*>(source.bytes.data()), source.bytes.size()};
}

const AssetLoader bytesLoader("file", typeid(Bytes), {}, [](const AssetSource& source) -> std::shared_ptr<void> {
  return std::make_shared<Bytes>(source.bytes);
});
const AssetLoader jsonLoader("JSON", typeid(Json), {".json", ".txt"},
                             [](const AssetSource& source) -> std::shared_ptr<void> {
                               return std::make_shared<Json>(ParseJson(TextIn(source)));
                             });
const AssetLoader textLoader("text", typeid(TextAsset), {".txt", ".json", ".csv"},
                             [](const AssetSource& source) -> std::shared_ptr<void> {
                               return TextAsset::Read(source);
                             });

}  // namespace

std::shared_ptr<TextAsset> TextAsset::Read(const AssetSource& source) {
  auto asset = std::make_shared<TextAsset>();
  asset->text = TextIn(source);
  return asset;
}

}  // namespace play
