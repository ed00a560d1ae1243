#pragma once

#include <string>
#include <string_view>

namespace play {

std::string Md5Hex(std::string_view bytes);  // 32 lower-case hexadecimal digits
std::string Sha1(std::string_view bytes);    // 20 bytes

}  // namespace play
