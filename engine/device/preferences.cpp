/*
 * Keeps typed values in a map and saves them as one block of bytes that ends in a digest. A change
 * only starts a timer; once it has run out, the end of a frame raises `beforeSave`, encodes all
 * values and writes them, while Save() does so without waiting. Open() decodes the file, or the
 * copy from before the last save if the file is missing or damaged. Other code can suspend this
 * saving and use TakeBytes() and WriteBytes() itself.
 */
#include "engine/device/preferences.h"

#include <bit>
#include <utility>

#include "engine/core/binary.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/hash.h"
#include "engine/core/log.h"
#include "engine/device/disk.h"
#include "engine/device/files.h"

namespace play {

namespace {

constexpr const char* fileName = "preferences";
constexpr const char* backupName = "preferences.before";  // the file before the last save
constexpr std::size_t digestLength = 32;
constexpr double maxDelay = 0.5;  // seconds; writing may take as long again, so a change is saved within a second

}  // namespace

Preferences::Preferences() { frame->end.Add(this, &Preferences::OnFrameEnd); }

// ---- the file: the number of values; the key, type and value of each; then a digest of all that

std::string Preferences::Encode() const {
  BinaryWriter writer;
  writer.WriteInt(static_cast<int>(values_.size()));
  for (const auto& [key, value] : values_) {
    writer.WriteText(key);
    // The index in the variant is the type's number in the file, and Decode has the same numbers
    // as cases. Reordering the types of Value would make existing files unreadable or wrong.
    writer.WriteInt(static_cast<int>(value.index()));
    if (const int* integer = std::get_if<int>(&value)) writer.WriteInt(*integer);
    // The bits are stored rather than a decimal text, so the float comes back exactly.
    if (const float* number = std::get_if<float>(&value)) writer.WriteInt(std::bit_cast<int>(*number));
    if (const std::string* text = std::get_if<std::string>(&value)) writer.WriteText(*text);
  }
  return writer.bytes() + Md5Hex(writer.bytes());
}

Preferences::Values Preferences::Decode(std::string_view bytes) {
  if (bytes.size() < digestLength) throw DamagedData("it is too short");
  const std::string_view content = bytes.substr(0, bytes.size() - digestLength);
  // Checked before anything is parsed, so that the count and the lengths below aren't taken from
  // damaged bytes.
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
  folder_ = files->folder();
  for (const char* name : {fileName, backupName}) {
    // A missing file isn't an error: at the first start neither exists, and the values stay empty.
    const std::optional<std::string> bytes = ReadFile(files->Resolve(name));
    if (!bytes) continue;
    try {
      values_ = Decode(*bytes);
      return;
    } catch (const DamagedData& error) {
      // The damaged file gets another name, so the next save doesn't move it over the good backup.
      LogError(std::string("The file ") + name + " is damaged (" + error.what() + "); it is now called " +
               files->SetAside(name) + ", and the copy before it is used");
    }
  }
}

void Preferences::WriteBytes(const std::string& folder, std::string_view bytes) {
  // The new bytes are complete under a temporary name before the current file is touched. If the
  // program stops between the two renames, `preferences` is missing, but the backup has the
  // previous values and Open() reads it.
  const std::string file = folder + "/" + fileName, temporaryFile = WriteTemporaryFile(file, bytes);
  if (FileTime(file)) Rename(file, folder + "/" + backupName);
  Rename(temporaryFile, file);
  SyncFolder(folder);
}

void Preferences::Restore(std::string_view bytes) {
  // Decode throws before the assignment, so damaged bytes leave the present values as they were.
  // Marking the change gets the restored values written to the file, too.
  values_ = Decode(bytes);
  MarkChanged();
}

// ---- values

template <class T> const T* Preferences::Find(std::string_view key) const {
  const auto found = values_.find(key);
  // Null for a missing key as well as for a value of another type, which is how the readers come
  // to their default.
  return found == values_.end() ? nullptr : std::get_if<T>(&found->second);
}

bool Preferences::Has(std::string_view key) const { return values_.find(key) != values_.end(); }
int Preferences::ReadInt(std::string_view key, int defaultValue) const {
  const int* value = Find<int>(key);
  return value ? *value : defaultValue;
}
float Preferences::ReadFloat(std::string_view key, float defaultValue) const {
  const float* value = Find<float>(key);
  return value ? *value : defaultValue;
}
std::string Preferences::ReadText(std::string_view key, std::string_view defaultValue) const {
  const std::string* value = Find<std::string>(key);
  return value ? *value : std::string(defaultValue);
}

void Preferences::Write(std::string_view key, int value) { Set(key, value); }
void Preferences::Write(std::string_view key, float value) { Set(key, value); }
void Preferences::Write(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

void Preferences::Set(std::string_view key, Value value) {
  const auto found = values_.find(key);
  if (found == values_.end()) values_.emplace(key, std::move(value));
  else if (found->second != value) found->second = std::move(value);
  else return;
  MarkChanged();
}

void Preferences::Delete(std::string_view key) {
  const auto found = values_.find(key);
  if (found == values_.end()) return;
  values_.erase(found);
  MarkChanged();
}

void Preferences::DeleteAll() {
  values_.clear();
  MarkChanged();
}

// ---- saving

void Preferences::MarkChanged() {
  // Keeps the time of the first change, so that steady changes can't put off the save: after
  // changes at 10.0 and 10.4 seconds it is due at 10.5.
  if (!changedAt_) changedAt_ = clock.realTime;
}

bool Preferences::due() const { return changed() && clock.realTime >= *changedAt_ + maxDelay; }

std::string Preferences::TakeBytes() {
  changedAt_.reset();
  return Encode();
}

void Preferences::OnFrameEnd() {
  if (savingSuspended_ || !due()) return;
  // Handlers may still write values here, and these go into the same save.
  beforeSave();
  WriteAlone();
}

void Preferences::Save() {
  // Raised before changed() is asked, because a handler may make the first change.
  beforeSave();
  if (!savingSuspended_ && changed()) WriteAlone();
}

void Preferences::WriteAlone() {
  try {
    // TakeBytes() clears the mark before the writing starts, so a failure has to set it again. The
    // time then counts from now, and the next attempt at a frame's end comes half a second later
    // instead of in the next frame.
    WriteBytes(folder_, TakeBytes());
  } catch (const DiskError& error) {
    LogError(std::string("The preferences can't be written: ") + error.what());
    MarkChanged();
  }
}

}  // namespace play
