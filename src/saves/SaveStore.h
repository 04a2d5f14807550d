#pragma once
#include <cstdint>
#include <exception>
#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

// Another game runs with the same profile: two would overwrite each other's progress.
struct SavesInUse : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The saved game, a database: what the game keeps between runs, by key, in "saves.db" in the profile's folder. A write
// is on disk when the call returns. A damaged file is put beside it and what it still holds is carried over.
class SaveStore {
public:
    using Value = std::variant<int, float, std::string>;

    // Without the sync to disk a write survives the end of the process but not of the machine: for runs faster than
    // real time.
    explicit SaveStore(const std::filesystem::path& folder, bool isSynced = true);
    ~SaveStore();
    SaveStore(const SaveStore&) = delete;

    void Set(std::string_view key, Value value);
    void SetWithNextWrite(std::string_view key, Value value); // it doesn't wait for the disk by itself
    void Delete(std::string_view key);
    const Value* Find(std::string_view key) const;
    template <class T>
    const T* Find(std::string_view key) const { // nothing when the key holds another type
        return std::get_if<T>(Find(key));
    }

    // What is written while one lives reaches the disk together, or not at all: a failure that ends it takes everything
    // back. For one step at most.
    class Batch {
    public:
        explicit Batch(SaveStore& store) : _store(store), _changesBefore(store._changes.size()) { ++_store._batches; }
        ~Batch();
        Batch(const Batch&) = delete;

    private:
        SaveStore& _store;
        std::size_t _changesBefore;
        int _failuresBefore = std::uncaught_exceptions();
    };

    // Keeps a text that couldn't be read whole, for whoever wants to mend it by hand.
    void SetAside(std::string_view key, std::string text);
    const std::string* FindSetAside(std::string_view key) const;

    // Kept from the moment that it was damaged, and began with what could still be read, until the player knows.
    static constexpr const char* WasRescued = "was rescued";
    bool IsRefused() const { return _isRefused; } // the disk takes nothing: what isn't saved by the end is lost

    // Once a step: moves what was written from the log into the file, in a step that writes nothing itself.
    void Tidy();

private:
    struct Row {
        std::int64_t id;
        std::optional<Value> value; // none: deleted, but not yet on disk
    };
    struct CloseDatabase {
        void operator()(sqlite3* database) const;
    };
    struct EndStatement {
        void operator()(sqlite3_stmt* statement) const;
    };
    using Database = std::unique_ptr<sqlite3, CloseDatabase>;
    using Statement = std::unique_ptr<sqlite3_stmt, EndStatement>;

    static Database Open(const std::filesystem::path& file, bool isSynced);
    bool Read(const std::filesystem::path& file, bool isSynced);
    void Rescue(const std::filesystem::path& file, bool isSynced);
    bool ReadAlone(const std::filesystem::path& file, bool isSynced);
    static Statement Prepare(sqlite3* database, const char* sql);
    bool Load();
    void PrepareWrites();
    void ForgetWrites();
    void Mend(const std::filesystem::path& file);
    void Salvage(const std::filesystem::path& file);
    void ReadRowByRow(std::string& pages);
    void WriteAnew(const std::filesystem::path& file, std::uint32_t number);
    void ReadRow(sqlite3_stmt* row);
    void Change(std::string_view key, std::optional<Value> value);
    void TakeBack(std::size_t changesToKeep);
    void Flush();
    bool Write(const std::string& key);
    void MoveLogIntoFile();
    void BeginLog();

    std::map<std::string, Row, std::less<>> _rows;
    std::set<std::string, std::less<>> _unsaved; // not on disk: in a batch, or the disk refused
    std::int64_t _nextId = 1;
    int _batches = 0;
    std::vector<std::pair<std::string, std::optional<Value>>> _changes; // of the batches: what each key held before
    int _loggedPages = 0;
    bool _isQuiet = true, _isRefused = false;
    Database _database;
    Statement _write, _delete, _begin, _commit;
};
