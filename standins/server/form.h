#pragma once

#include <cstdint>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace play::standin {

/// Refuses a request: the reply has "status" 0 and this "msg". Whatever the request has written is undone.
class Refusal : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// The fields of a request. This class shares no code with the game's form builder, so that it notices a faulty form.
class Form {
 public:
  using Fields = std::vector<std::pair<std::string, std::string>>;
  explicit Form(const Fields& fields) : fields_(fields.begin(), fields.end()) {}

  /// Returns the fields inside "ciphertext", and the "app_id" from outside. Throws Refusal if they can't be read.
  Form Decode() const;

  const std::string* Find(std::string_view name) const;
  // These throw Refusal if the field is missing or has the wrong type.
  const std::string& Text(std::string_view name) const;
  int Number(std::string_view name) const;
  int Number(std::string_view name, int defaultValue) const { return Find(name) ? Number(name) : defaultValue; }
  std::vector<std::string> List(std::string_view name) const;  // the field has texts with commas between them

  const auto& fields() const { return fields_; }

 private:
  std::map<std::string, std::string, std::less<>> fields_;
};

}  // namespace play::standin
