#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;

namespace play::standin {

/// The server's data, in one SQLite file. The schema is at the top of database.cpp. If an operation fails, it throws
/// std::runtime_error with SQLite's reason. A damaged file is renamed, and replaced by a new one.
class Database {
 public:
  explicit Database(const std::string& file);

  using Parameters = std::initializer_list<std::variant<std::int64_t, std::string_view>>;  // one for each "?"
  using Row = std::vector<std::string>;
  std::vector<Row> Rows(const char* statement, Parameters parameters = {});
  /// The first column of the first row.
  std::optional<std::string> Value(const char* statement, Parameters parameters = {});
  /// Returns how many rows it has changed.
  int Run(const char* statement, Parameters parameters = {});

  /// When it is destroyed without a Commit(), it undoes everything that was written since it was made.
  class Transaction {
   public:
    explicit Transaction(Database& database) : database_(database) { database.Run("BEGIN IMMEDIATE"); }
    Transaction(const Transaction&) = delete;
    ~Transaction();
    void Commit() { database_.Run("COMMIT"); }

   private:
    Database& database_;
  };

 private:
  struct Damaged : std::runtime_error {
    using std::runtime_error::runtime_error;
  };
  void Open();
  void SetAside();
  [[noreturn]] void ThrowError() const;

  std::string file_;
  std::unique_ptr<sqlite3, int (*)(sqlite3*)> connection_;
};

}  // namespace play::standin
