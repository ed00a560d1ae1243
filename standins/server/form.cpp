/*
 * Holds a request's fields by name and turns them into texts, numbers and lists. Decode() unpacks
 * the Base64 and JSON in "ciphertext" into a second form, and the other getters build on Find(),
 * so a missing or malformed field ends in a Refusal.
 */
#include "standins/server/form.h"

#include <openssl/evp.h>

#include <nlohmann/json.hpp>

#include "engine/content/json.h"
#include "engine/core/text.h"

namespace play::standin {

namespace {

/// Returns an empty text if `text` isn't Base64.
std::string FromBase64(const std::string& text) {
  std::string bytes(text.size(), '\0');
  const int size = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                   reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
  // EVP_DecodeBlock() counts padding as bytes: "QQ==" gives 3, and minus 2 that leaves the single
  // byte "A". Its -1 for bad input ends up as 0.
  const int padding = text.ends_with('=') + text.ends_with("==");
  bytes.resize(static_cast<std::size_t>(std::max(size - padding, 0)));
  return bytes;
}

}  // namespace

Form Form::Decode() const {
  // With `false`, a parse error gives a discarded value instead of an exception, and that isn't an
  // object either.
  const Json inside = Json::parse(FromBase64(Text("ciphertext")), nullptr, false);
  if (!inside.is_object()) throw Refusal("ciphertext can't be decoded");
  Form decoded({{"app_id", Text("app_id")}});
  for (const auto& [name, value] : inside.items()) {
    if (!value.is_string()) throw Refusal(name + " is not a text");
    // "app_id" is already in `decoded`, so a second one from inside fails to be added and is
    // refused.
    if (!decoded.fields_.emplace(name, String(value)).second) throw Refusal(name + " belongs outside ciphertext");
  }
  return decoded;
}

const std::string* Form::Find(std::string_view name) const {
  const auto found = fields_.find(name);
  return found == fields_.end() ? nullptr : &found->second;
}

const std::string& Form::Text(std::string_view name) const {
  const std::string* text = Find(name);
  if (!text) throw Refusal(std::string(name) + " is missing");
  return *text;
}

int Form::Number(std::string_view name) const {
  const std::optional<int> number = ParseInt(Text(name));
  if (!number) throw Refusal(std::string(name) + " is not a number");
  return *number;
}

std::vector<std::string> Form::List(std::string_view name) const { return Split(Text(name), ','); }

}  // namespace play::standin
