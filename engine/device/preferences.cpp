#include "engine/device/preferences.h"

#include <bit>
#include <condition_variable>
#include <filesystem>
#include <limits>
#include <mutex>
#include <thread>
#include <utility>

#include "engine/core/binary.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/hash.h"
#include "engine/core/log.h"
#include "engine/device/files.h"

namespace play {

namespace {

constexpr const char* fileName = "preferences";
constexpr const char* nameBefore = "preferences.before";  // as it was before the last writing
constexpr const char* nameDamaged = "preferences.damaged";
constexpr std::size_t digestLength = 32;
constexpr double mostDelay = 0.5;  // leaves the worker as long again to write
constexpr double atNextChange = std::numeric_limits<double>::infinity();

}  // namespace

/// Writes the newest state that it was sent, beside the game.
class Preferences::Worker {
 public:
  Worker(std::string file, std::string before)
      : file_(std::move(file)), before_(std::move(before)), thread_([this] { Work(); }) {}
  ~Worker() {
    {
      const std::lock_guard lock(mutex_);
      ends_ = true;
    }
    changed_.notify_all();
    thread_.join();
  }

  void Send(std::string bytes) {
    {
      const std::lock_guard lock(mutex_);
      waiting_ = std::move(bytes);
    }
    changed_.notify_all();
  }
  void Finish() {
    std::unique_lock lock(mutex_);
    changed_.wait(lock, [this] { return !waiting_ && !writing_; });
  }
  std::string TakeFailure() {
    const std::lock_guard lock(mutex_);
    return std::exchange(failure_, {});
  }

 private:
  void Work() {
    std::unique_lock lock(mutex_);
    while (true) {
      changed_.wait(lock, [this] { return waiting_ || ends_; });
      if (!waiting_) return;
      const std::string bytes = std::move(*waiting_);
      waiting_.reset();
      writing_ = true;
      lock.unlock();
      const std::string failure = Write(bytes);
      lock.lock();
      writing_ = false;
      failure_ = failure;
      changed_.notify_all();
    }
  }
  std::string Write(const std::string& bytes) const {
    try {
      const std::string written = WriteBeside(file_, bytes);
      if (std::filesystem::exists(file_)) Rename(file_, before_);
      Rename(written, file_);
      return {};
    } catch (const std::runtime_error& failure) {
      return failure.what();
    }
  }

  const std::string file_, before_;
  std::mutex mutex_;
  std::condition_variable changed_;
  std::optional<std::string> waiting_;
  bool writing_ = false;
  bool ends_ = false;
  std::string failure_;
  std::thread thread_;  // last: it uses the others
};

Preferences::Preferences() { frame->over.Add(this, &Preferences::FrameOver); }
Preferences::~Preferences() = default;

// ---- the file: a count, then key, kind and value of each, then a digest of all that

std::string Preferences::Encode() const {
  BinaryWriter writer;
  writer.WriteInt(static_cast<int>(values_.size()));
  for (const auto& [key, value] : values_) {
    writer.WriteText(key);
    writer.WriteInt(static_cast<int>(value.index()));
    if (const int* whole = std::get_if<int>(&value)) writer.WriteInt(*whole);
    if (const float* number = std::get_if<float>(&value)) writer.WriteInt(std::bit_cast<int>(*number));
    if (const std::string* text = std::get_if<std::string>(&value)) writer.WriteText(*text);
  }
  return writer.bytes() + Md5Hex(writer.bytes());
}

Preferences::Values Preferences::Decode(std::string_view bytes) {
  if (bytes.size() < digestLength) throw DamagedData("it is too short");
  const std::string_view content = bytes.substr(0, bytes.size() - digestLength);
  if (Md5Hex(content) != bytes.substr(content.size())) throw DamagedData("its digest is wrong");
  Values values;
  BinaryReader reader(content);
  for (int count = reader.ReadInt(); count > 0; --count) {
    std::string key = reader.ReadText();
    switch (reader.ReadInt()) {
      case 0: values[std::move(key)] = reader.ReadInt(); break;
      case 1: values[std::move(key)] = std::bit_cast<float>(reader.ReadInt()); break;
      case 2: values[std::move(key)] = reader.ReadText(); break;
      default: throw DamagedData("it has a value of an unknown kind");
    }
  }
  return values;
}

void Preferences::Open() {
  values_.clear();
  for (const char* name : {fileName, nameBefore}) {
    const std::optional<Bytes> bytes = files->ReadBytes(name);
    if (!bytes) continue;
    try {
      values_ = Decode({reinterpret_cast<const char*>(bytes->data()), bytes->size()});
      break;
    } catch (const DamagedData& damage) {
      std::string aside = nameDamaged;
      for (int number = 2; files->Exists(aside); ++number) aside = nameDamaged + std::to_string(number);
      Rename(files->Resolve(name), files->Resolve(aside));
      LogError(std::string("The file ") + name + " is damaged (" + damage.what() + "); it is now called " + aside +
               ", and the copy before it is used");
    }
  }
  worker_ = std::make_unique<Worker>(files->Resolve(fileName), files->Resolve(nameBefore));
}

void Preferences::Restore(std::string_view bytes) {
  values_ = Decode(bytes);
  Changed();
}

// ---- values

template <class T> const T* Preferences::Find(std::string_view key) const {
  const auto found = values_.find(key);
  return found == values_.end() ? nullptr : std::get_if<T>(&found->second);
}

bool Preferences::Has(std::string_view key) const { return values_.find(key) != values_.end(); }
int Preferences::ReadInt(std::string_view key, int missing) const {
  const int* value = Find<int>(key);
  return value ? *value : missing;
}
float Preferences::ReadFloat(std::string_view key, float missing) const {
  const float* value = Find<float>(key);
  return value ? *value : missing;
}
std::string Preferences::ReadText(std::string_view key, std::string_view missing) const {
  const std::string* value = Find<std::string>(key);
  return value ? *value : std::string(missing);
}

void Preferences::Write(std::string_view key, int value) { Set(key, value); }
void Preferences::Write(std::string_view key, float value) { Set(key, value); }
void Preferences::Write(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

void Preferences::Set(std::string_view key, Value value) {
  const auto found = values_.find(key);
  if (found == values_.end()) values_.emplace(key, std::move(value));
  else if (found->second != value) found->second = std::move(value);
  else return;
  Changed();
}

void Preferences::Delete(std::string_view key) {
  const auto found = values_.find(key);
  if (found == values_.end()) return;
  values_.erase(found);
  Changed();
}

void Preferences::DeleteAll() {
  values_.clear();
  Changed();
}

// ---- saving

void Preferences::Changed() { saveAt_ = std::min(saveAt_.value_or(atNextChange), clock.realTime + mostDelay); }

void Preferences::FrameOver() {
  Report();
  if (held_ || !saveAt_ || clock.realTime < *saveAt_) return;
  beforeSave();
  Send();
}

void Preferences::Save() {
  beforeSave();
  if (saveAt_ && !held_) Send();
  FinishWriting();
}

void Preferences::FinishWriting() {
  if (!worker_) return;
  worker_->Finish();
  Report();
}

void Preferences::Send() {
  saveAt_.reset();
  if (worker_) worker_->Send(Encode());
}

void Preferences::Report() {
  const std::string failure = worker_ ? worker_->TakeFailure() : std::string();
  if (failure.empty()) return;
  LogError("The preferences can't be written: " + failure);
  if (!saveAt_) saveAt_ = atNextChange;
}

}  // namespace play
