#include "server/Database.h"

#include <fcntl.h>
#include <spdlog/spdlog.h>
#include <sqlite3.h>
#include <unistd.h>

namespace server {
namespace {

// Times are milliseconds since 1970. Users who have linked their accounts have the same storage. Its readers know the
// farm that is there now; it is the own one of whoever has stored it, or has chosen to play it. In contests it is the
// farm that scores, on whichever device it is played.
constexpr const char* Tables = R"(
    BEGIN;
    CREATE TABLE IF NOT EXISTS users (
        id TEXT PRIMARY KEY, storage TEXT NOT NULL, salt TEXT, rounds INTEGER, hash TEXT, registered INTEGER,
        sessions INTEGER DEFAULT 0, coins INTEGER DEFAULT 0, crystals INTEGER DEFAULT 0, level INTEGER DEFAULT 0);
    CREATE INDEX IF NOT EXISTS unregistered_users ON users (hash) WHERE hash IS NULL;
    CREATE TABLE IF NOT EXISTS buckets (storage TEXT, id TEXT, data TEXT, updated INTEGER, PRIMARY KEY (storage, id));
    CREATE TABLE IF NOT EXISTS farm_readers (storage TEXT, user TEXT, is_own INTEGER, PRIMARY KEY (storage, user));
    CREATE TABLE IF NOT EXISTS links (social_digest TEXT PRIMARY KEY, owner TEXT NOT NULL);
    CREATE TABLE IF NOT EXISTS payments (id TEXT PRIMARY KEY, user TEXT, product TEXT, price INTEGER);
    CREATE TABLE IF NOT EXISTS bought_offers (user TEXT, offer INTEGER, count INTEGER, PRIMARY KEY (user, offer));
    CREATE TABLE IF NOT EXISTS incomes (user TEXT, id TEXT, type TEXT, items TEXT, sent INTEGER, PRIMARY KEY (user, id));
    CREATE TABLE IF NOT EXISTS accepted_incomes (user TEXT, income TEXT, PRIMARY KEY (user, income));
    CREATE TABLE IF NOT EXISTS farm_scores (
        board TEXT, storage TEXT, name TEXT, level INTEGER, score INTEGER, PRIMARY KEY (board, storage));
    CREATE TABLE IF NOT EXISTS logs (id INTEGER PRIMARY KEY, time INTEGER, user TEXT, device TEXT, line TEXT, save TEXT);
    PRAGMA user_version = 1;  -- always a write, so a file that takes none is noticed at once
    COMMIT;
)";

/// Leaves one file behind, which can be copied and read anywhere.
void Close(sqlite3* connection) {
    sqlite3_exec(connection, "PRAGMA journal_mode = DELETE", nullptr, nullptr, nullptr);
    sqlite3_close(connection);
}

struct DamagedDatabase : std::runtime_error {
    using runtime_error::runtime_error;
};

}  // namespace

Database::Database(const std::string& name, int flags) : _connection(nullptr, Close) {
    sqlite3* connection = nullptr;
    const int result = sqlite3_open_v2(name.c_str(), &connection, flags, nullptr);
    _connection.reset(connection);
    Require(result);
}

Database Database::Open(const std::filesystem::path& file) {
    if (const int made = open(file.c_str(), O_CREAT | O_EXCL | O_WRONLY | O_CLOEXEC, 0600); made >= 0)
        close(made);
    Database database(file, SQLITE_OPEN_READWRITE);
    if (const std::string verdict = database.Find("PRAGMA quick_check(1)").value().Texts[0]; verdict != "ok")
        throw DamagedDatabase(verdict);
    // Changes are written to a journal, and whoever made one waits for the disk by `Flush`, which holds nobody up.
    if (database.Find("PRAGMA journal_mode = WAL").value().Texts[0] == "wal") {
        database.Run("PRAGMA synchronous = NORMAL");
        // Beside the file itself, where `file` is a link to it.
        database._journal = sqlite3_filename_wal(sqlite3_db_filename(database._connection.get(), "main"));
    }
    database.MakeTables();
    return database;
}

Database Database::OpenAtAnyCost(const std::filesystem::path& file) {
    try {
        try {
            return Open(file);
        } catch (const DamagedDatabase& damage) {
            const std::string aside = file.string() + ".broken";
            spdlog::warn("The server's database is damaged, and kept as {}: {}", aside, damage.what());
            std::filesystem::rename(file, aside);
            return Open(file);
        }
    } catch (const std::exception& error) {
        spdlog::warn("The server cannot write {}, and will forget what it is told: {}", file.string(), error.what());
    }
    Database inMemory(":memory:", SQLITE_OPEN_READWRITE);
    inMemory.CopyFrom(file);
    inMemory.MakeTables();
    return inMemory;
}

void Database::CopyFrom(const std::filesystem::path& file) {
    try {
        const Database source(file, SQLITE_OPEN_READONLY);
        if (sqlite3_backup* copy = sqlite3_backup_init(_connection.get(), "main", source._connection.get(), "main")) {
            sqlite3_backup_step(copy, -1);
            Require(sqlite3_backup_finish(copy));
        }
    } catch (const std::exception& error) {
        spdlog::info("The server begins without {}: {}", file.string(), error.what());
    }
}

void Database::MakeTables() {
    Require(sqlite3_exec(_connection.get(), Tables, nullptr, nullptr, nullptr));
    // It told wrong passwords from right ones, also to whoever had the file.
    if (Find("SELECT 1 FROM pragma_table_info('users') WHERE name = 'hint'"))
        Run("ALTER TABLE users DROP COLUMN hint");
    // The devices of a farm used to score each by itself.
    if (Find("SELECT 1 FROM sqlite_master WHERE name = 'scores'")) {
        Run("INSERT OR IGNORE INTO farm_scores SELECT board, storage, name, level, sum(score) "
            "FROM scores JOIN users ON id = user GROUP BY board, storage ORDER BY max(scores.rowid)");
        Run("DROP TABLE scores");
    }
}

void Database::AsOneChange(const std::function<void()>& work) {
    Run("BEGIN");
    try {
        work();
        Run("COMMIT");
    } catch (...) {
        if (!sqlite3_get_autocommit(_connection.get()))  // a full disk has rolled back already
            Run("ROLLBACK");
        throw;
    }
}

int64_t Database::ChangesSoFar() const {
    return sqlite3_total_changes(_connection.get());
}

void Database::Flush() const {
    if (_journal.empty())
        return;
    const int journal = open(_journal.c_str(), O_RDONLY | O_CLOEXEC);
    const bool isSafe = journal >= 0 && fdatasync(journal) == 0;
    if (journal >= 0)
        close(journal);
    if (!isSafe)
        throw std::runtime_error("the disk has not taken the changes");
}

std::vector<Database::Row> Database::RunWith(const char* text, const std::vector<Value>& values) {
    sqlite3_stmt* statement = nullptr;
    Require(sqlite3_prepare_v2(_connection.get(), text, -1, &statement, nullptr));
    const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> finalizer(statement, sqlite3_finalize);

    for (int place = 1; const Value& value : values) {
        if (const auto* bytes = std::get_if<std::string_view>(&value))
            Require(sqlite3_bind_text64(statement, place++, bytes->data(), bytes->size(), SQLITE_STATIC, SQLITE_UTF8));
        else
            Require(sqlite3_bind_int64(statement, place++, std::get<int64_t>(value)));
    }

    std::vector<Row> rows;
    for (int result; (result = sqlite3_step(statement)) != SQLITE_DONE;) {
        if (result != SQLITE_ROW)
            Require(result);
        Row& row = rows.emplace_back();
        for (int column = 0; column < sqlite3_column_count(statement); ++column) {
            const auto* bytes = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
            row.Texts.emplace_back(bytes ? bytes : "", sqlite3_column_bytes(statement, column));
        }
    }
    return rows;
}

void Database::Require(int result) const {
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB)
        throw DamagedDatabase(sqlite3_errmsg(_connection.get()));
    if (result != SQLITE_OK)
        throw std::runtime_error(fmt::format("The database says: {}", sqlite3_errmsg(_connection.get())));
}

}  // namespace server
