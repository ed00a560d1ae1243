/*
 * Reads sprite and font names as text, and rejects a name that isn't known at that moment with an
 * error that suggests a similar one.
 */
#include "engine/widgets/content_name.h"

#include "engine/core/fields.h"
#include "engine/core/suggest_name.h"
#include "engine/widgets/sprite_info.h"
#include "engine/widgets/text/font_family.h"

namespace play {

void ReadField(FieldReader& reader, SpriteName& name) {
  std::string written = reader.Text();
  // An empty name passes without a lookup. The check comes before the assignment, so a rejected
  // name leaves the field as it was.
  if (!written.empty() && !SpriteInfo::Find(written))
    throw FieldError("there is no sprite \"" + written + "\"" + SuggestName(written, SpriteInfo::Names()));
  name = std::move(written);
}

void ReadField(FieldReader& reader, FontName& name) {
  std::string written = reader.Text();
  const std::vector<std::string_view> names = fonts->Names();
  if (!written.empty() && std::find(names.begin(), names.end(), written) == names.end())
    throw FieldError("there is no font \"" + written + "\"" + SuggestName(written, names));
  name = std::move(written);
}

void WriteField(FieldWriter& writer, const ContentName& name) { writer.Text(name); }

}  // namespace play
