#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"

namespace play {

/// ".json" and the extensions of all template kinds.
const std::vector<std::string>& TemplateExtensions();
const TemplateLoader* FindTemplateLoader(std::string_view file);

}  // namespace play
