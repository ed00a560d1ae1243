/*
 * Runs SQL for the request handlers over one SQLite connection. The constructor opens the file,
 * applies the schema and checks the result; on damage it puts the file aside and opens a new one.
 * Value() and Run() both go through Rows(), which prepares, binds, steps and finalizes a statement
 * within one call. ThrowError() reads the reason from the connection, so it has to come before any
 * other SQLite call there.
 */
#include "standins/server/database.h"

#include <sqlite3.h>

#include <cstdio>
#include <filesystem>

namespace play::standin {

namespace {

// A "player" is the id of a guest. Signing in to the social network adds a second user for the same player.
constexpr const char* schema = R"(
  PRAGMA journal_mode = WAL;
  PRAGMA synchronous = NORMAL;
  BEGIN IMMEDIATE;
  CREATE TABLE IF NOT EXISTS users (
    id TEXT PRIMARY KEY, platform TEXT, platform_id TEXT, player TEXT, joined INTEGER, UNIQUE (platform, platform_id));
  CREATE TABLE IF NOT EXISTS sign_ins (device TEXT, user TEXT, PRIMARY KEY (device, user));
  CREATE TABLE IF NOT EXISTS texts (user TEXT, key TEXT, value TEXT, PRIMARY KEY (user, key));
  CREATE TABLE IF NOT EXISTS documents (user TEXT, key TEXT, json TEXT, PRIMARY KEY (user, key));
  CREATE TABLE IF NOT EXISTS scores (
    board TEXT, season INTEGER, player TEXT, score INTEGER, PRIMARY KEY (board, season, player));
  CREATE TABLE IF NOT EXISTS deleted_mails (player TEXT, mail TEXT, PRIMARY KEY (player, mail));
  CREATE TABLE IF NOT EXISTS used_codes (device TEXT, code TEXT, PRIMARY KEY (device, code));
  CREATE TABLE IF NOT EXISTS pass_seasons (season INTEGER PRIMARY KEY, start INTEGER);
  CREATE TABLE IF NOT EXISTS reports (kind TEXT, time INTEGER, fields TEXT);
  COMMIT;
)";

}  // namespace

Database::Database(const std::string& file) : file_(file), connection_(nullptr, sqlite3_close) {
  try {
    Open();
  } catch (const Damaged& damage) {
    std::fprintf(stderr, "The server's stand-in starts afresh; the old file is kept under another name: %s\n",
                 damage.what());
    SetAside();
    Open();
  }
}

void Database::Open() {
  sqlite3* opened = nullptr;
  const int result = sqlite3_open(file_.c_str(), &opened);
  // Even a failed sqlite3_open() normally hands out a connection. Owning it before the check lets
  // ThrowError() read its message, and closes it later.
  connection_.reset(opened);
  if (result != SQLITE_OK) ThrowError();
  sqlite3_busy_timeout(opened, 2000);  // milliseconds; another program may have the file open
  if (sqlite3_exec(opened, schema, nullptr, nullptr, nullptr) != SQLITE_OK) ThrowError();
  // This check reports damage as rows of text, not as an error code, so Damaged is thrown by hand.
  if (const std::string finding = Value("PRAGMA quick_check").value_or(""); finding != "ok")
    throw Damaged(file_ + ": " + finding);
}

/// Renames the file, and the files that SQLite keeps next to it.
void Database::SetAside() {
  // SQLite mustn't have its files renamed while it uses them, so the connection is closed first.
  connection_.reset();
  // "a.db" and "a.db-wal" become "a.db.damaged" and "a.db.damaged-wal", so they still belong
  // together for SQLite. A part that doesn't exist is skipped.
  for (const char* part : {"", "-wal", "-shm"}) {
    std::error_code ignored;
    std::filesystem::rename(file_ + part, file_ + ".damaged" + part, ignored);
  }
}

std::vector<Database::Row> Database::Rows(const char* statement, Parameters parameters) {
  sqlite3_stmt* prepared = nullptr;
  if (sqlite3_prepare_v2(connection_.get(), statement, -1, &prepared, nullptr) != SQLITE_OK) ThrowError();
  const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> owner(prepared, sqlite3_finalize);

  int index = 0;
  for (const auto& parameter : parameters) {
    const auto* text = std::get_if<std::string_view>(&parameter);
    // SQLite numbers parameters from 1. With SQLITE_STATIC it keeps only a pointer, so the
    // caller's text has to outlive this call.
    const int result =
        text ? sqlite3_bind_text(prepared, ++index, text->data(), static_cast<int>(text->size()), SQLITE_STATIC)
             : sqlite3_bind_int64(prepared, ++index, std::get<std::int64_t>(parameter));
    if (result != SQLITE_OK) ThrowError();
  }

  std::vector<Row> rows;
  for (int result; (result = sqlite3_step(prepared)) != SQLITE_DONE;) {
    if (result != SQLITE_ROW) ThrowError();
    Row& row = rows.emplace_back();
    for (int column = 0; column < sqlite3_column_count(prepared); ++column) {
      // The text is fetched before its size, because fetching may convert the value: the number 12
      // becomes "12", with size 2. NULL becomes an empty text.
      const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(prepared, column));
      row.emplace_back(text ? text : "", static_cast<std::size_t>(sqlite3_column_bytes(prepared, column)));
    }
  }
  return rows;
}

std::optional<std::string> Database::Value(const char* statement, Parameters parameters) {
  const std::vector<Row> rows = Rows(statement, parameters);
  if (rows.empty()) return {};
  return rows.front().front();
}

// An INSERT OR IGNORE that finds its row already there returns 0. Statements such as BEGIN leave
// the count of an earlier change in place.
int Database::Run(const char* statement, Parameters parameters) {
  Rows(statement, parameters);
  return sqlite3_changes(connection_.get());
}

void Database::ThrowError() const {
  const std::string reason = file_ + ": " + sqlite3_errmsg(connection_.get());
  const int code = sqlite3_errcode(connection_.get());
  if (code == SQLITE_CORRUPT || code == SQLITE_NOTADB) throw Damaged(reason);
  throw std::runtime_error(reason);
}

Database::Transaction::~Transaction() {
  sqlite3* connection = database_.connection_.get();
  // Autocommit is off only inside a transaction, so nothing is rolled back after Commit(). Run()
  // isn't used here, since it can throw, and an exception leaving a destructor ends the program.
  const bool open = sqlite3_get_autocommit(connection) == 0;
  if (open) sqlite3_exec(connection, "ROLLBACK", nullptr, nullptr, nullptr);
}

}  // namespace play::standin
