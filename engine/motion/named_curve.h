#pragma once

#include <string>

namespace play {

struct FieldKind;

/// Reads what content/curves.json has under this name; throws FieldError when it has nothing.
void ReadNamedCurve(const std::string& name, const FieldKind& kind, void* value);

}  // namespace play
