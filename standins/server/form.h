#pragma once

#include <cstdint>
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace play::standin {

/// Ends a request with "status" 0 and this "msg". What it has written is undone.
class Refusal : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

/// The fields of a request. Shares nothing with the game's form builder, so that it can find that one's faults.
class Form {
 public:
  using Fields = std::vector<std::pair<std::string, std::string>>;
  explicit Form(const Fields& fields) : fields_(fields.begin(), fields.end()) {}

  /// The fields inside "ciphertext", with the "app_id" that stands outside. Throws Refusal.
  Form Opened() const;

  const std::string* Find(std::string_view name) const;
  // These throw Refusal when the field is missing or of another kind.
  const std::string& Text(std::string_view name) const;
  int Number(std::string_view name) const;
  int Number(std::string_view name, int usual) const { return Find(name) ? Number(name) : usual; }
  std::vector<std::string> List(std::string_view name) const;  // joined by commas

  const auto& fields() const { return fields_; }

 private:
  std::map<std::string, std::string, std::less<>> fields_;
};

}  // namespace play::standin
