#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"

namespace play {

/// ".json" and the extensions of all TemplateLoaders.
const std::vector<std::string>& TemplateExtensions();
const TemplateLoader* FindTemplateLoader(std::string_view file);  // null for a JSON file

}  // namespace play
