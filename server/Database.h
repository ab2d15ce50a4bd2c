#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;

namespace server {

/// All that the server keeps. One thread at a time, but for `Flush`; whatever fails throws.
class Database {
public:
    struct Row {
        /// The values of the columns as texts; empty for NULL.
        std::vector<std::string> Texts;
        int64_t Number(size_t column) const { return Texts[column].empty() ? 0 : std::stoll(Texts[column]); }
    };

    /// Opens a database. A missing file is made, for its owner's eyes only.
    static Database Open(const std::filesystem::path& file);
    /// Opens a database for a server without which a player could not play: a damaged file is put aside, and where none
    /// can be written the server works on a copy in memory.
    static Database OpenAtAnyCost(const std::filesystem::path& file);

    /// Runs a statement and gives its rows. The statement is always a literal: values reach it only through its
    /// question marks.
    template <size_t Length, class... Values>
    std::vector<Row> Run(const char (&statement)[Length], const Values&... values) {
        return RunWith(statement, {Value(values)...});
    }
    /// Runs a statement and gives its first row; empty if there is none.
    template <size_t Length, class... Values>
    std::optional<Row> Find(const char (&statement)[Length], const Values&... values) {
        std::vector<Row> rows = Run(statement, values...);
        return rows.empty() ? std::nullopt : std::optional(std::move(rows.front()));
    }

    /// Keeps all changes that `work` makes, or none of them if it throws.
    void AsOneChange(const std::function<void()>& work);
    /// Grows with each row that is changed.
    int64_t ChangesSoFar() const;
    /// Waits until the disk has all changes, so that a power cut loses none. Any thread may call this at any time.
    void Flush() const;

private:
    using Value = std::variant<int64_t, std::string_view>;

    Database(const std::string& name, int flags);
    void CopyFrom(const std::filesystem::path& file);
    void MakeTables();
    std::vector<Row> RunWith(const char* statement, const std::vector<Value>& values);
    void Require(int result) const;

    std::unique_ptr<sqlite3, void (*)(sqlite3*)> _connection;
    std::string _journal;  ///< its file; empty where each change waits for the disk by itself
};

}  // namespace server
