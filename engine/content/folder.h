#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"

namespace play {

// The files below content/. Their names are written without extension, and with "/" between folders. Upper or lower
// case doesn't matter. Any thread may call these functions.

void SetContentFolder(std::string folder);  // call it before anything is loaded
/// By default this is content/ in the working directory, or else the nearest one on the way up from the program.
const std::string& ContentFolder();

/// The content file of this name with the first of the extensions that exists. Without extensions, any file of this
/// name. Empty if there is none. The result has its extension, and upper and lower case as on the disk.
std::string FindContent(std::string_view name, std::span<const std::string> extensions = {});
Bytes ReadContent(const std::string& path);  // `path` comes from FindContent; throws std::runtime_error
std::string ReadContentText(const std::string& path);
std::vector<std::string> AllContent();         // sorted, in the same form as from FindContent
std::vector<std::string> FindCaseConflicts();  // a message for each pair of names that differ only in case

/// For messages about a file that doesn't exist: `; the nearest is "kit/Popup"`.
std::string SuggestContent(std::string_view name, std::span<const std::string> extensions);

/// From now on, each file is read again when it is next requested. Assets that are already loaded stay as they are. For
/// previews.
void InvalidateContent();
/// Makes a file look damaged, so that stories and tests can show what happens: lines that contain `missingText` are
/// left out. If the text is empty, the file can't be read at all. Nullopt repairs the file.
void DamageContent(std::string_view name, std::optional<std::string> missingText);
int ContentVersion();  // changes with each InvalidateContent and SetContentFolder

}  // namespace play
