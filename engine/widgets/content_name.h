#pragma once

#include <string>
#include <string_view>

namespace play {

class FieldReader;
class FieldWriter;

/// The name of a sprite or font. In content, a name that doesn't exist is an error; code may set any name.
class ContentName : public std::string {
 public:
  ContentName() = default;
  ContentName(std::string_view name) : std::string(name) {}
  ContentName(const std::string& name) : std::string(name) {}
  ContentName(const char* name) : std::string(name) {}
};
struct SpriteName : ContentName {
  using ContentName::ContentName;
};
struct FontName : ContentName {
  using ContentName::ContentName;
};

void ReadField(FieldReader& reader, SpriteName& name);
void ReadField(FieldReader& reader, FontName& name);
void WriteField(FieldWriter& writer, const ContentName& name);

}  // namespace play
