#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"

namespace play {

// The files below content/. They are named without extension and without regard to case, with "/" between folders.
// All of this can be used on every thread.

void SetContentFolder(std::string folder);  // before anything is loaded
const std::string& ContentFolder();         // the one in the working directory, else beside the program

/// The file of this name with one of the extensions, the first one that exists; any file when none is given.
/// Empty when there is none. The result has its extension and its letters as on the disk.
std::string FindContent(std::string_view name, std::span<const std::string> extensions = {});
Bytes ReadContent(const std::string& path);  // below content/, as FindContent gives it; throws std::runtime_error
std::string ReadContentText(const std::string& path);
std::vector<std::string> AllContent();                // sorted, as FindContent gives them
std::vector<std::string> ContentThatDiffersInCase();  // sentences: each two that can't be told apart

/// `; the nearest is "kit/Popup"`, for messages.
std::string NearestContent(std::string_view name, std::span<const std::string> extensions);

/// Everything is read again when it is next asked for; what has been loaded stays as it is. For previews.
void ForgetContent();
/// As if the file were damaged, so that a story can show what happens: its lines with this text are missing, or without
/// a text it can't be read at all. None: it is whole again.
void DamageContent(std::string_view name, std::optional<std::string> missingText);
int ContentVersion();  // another one after ForgetContent and SetContentFolder

}  // namespace play
