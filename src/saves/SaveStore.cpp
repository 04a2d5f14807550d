#include "saves/SaveStore.h"

#include <spdlog/spdlog.h>
#include <sqlite3.h>
#include <unistd.h>

#include <fstream>

#include "core/script/Answers.h"
#include "saves/ReplaceFile.h"
#include "saves/SaveLog.h"

static const AnswerOf<SaveStore> savedAnswer("saved", [](const SaveStore& store, const std::string& key) {
    const SaveStore::Value* value = store.Find(key);
    return value ? std::visit([](const auto& typed) { return Answers::Text(typed); }, *value) : "";
});

namespace {

constexpr const char* Log = "-wal"; // what was written and is not yet in the file
constexpr int PageSize = 4096;
constexpr int PagesWorthTidying = 1000; // 4 MB of log
constexpr int MillisecondsForTheOther = 3000;
constexpr int GrowthStep = 128 * 1024; // bytes by which the file grows: more than a player's saves fill
constexpr const char* MakeTable = "CREATE TABLE IF NOT EXISTS saves(id INTEGER PRIMARY KEY, key TEXT, value)";
constexpr const char* SetAsidePrefix = "set aside: ";

bool Run(sqlite3* database, const char* sql) {
    return sqlite3_exec(database, sql, nullptr, nullptr, nullptr) == SQLITE_OK;
}
bool Run(sqlite3_stmt* prepared) {
    const bool isDone = sqlite3_step(prepared) == SQLITE_DONE;
    sqlite3_reset(prepared);
    return isDone;
}

// Else closing it moves the log into the file.
void KeepLog(sqlite3* database) { sqlite3_db_config(database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr); }

void CopyWithLog(const std::filesystem::path& from, const std::filesystem::path& to) {
    for (const char* part : {"", Log})
        if (std::filesystem::exists(from.string() + part))
            std::filesystem::copy_file(from.string() + part, to.string() + part,
                                       std::filesystem::copy_options::overwrite_existing);
}

void RemoveWithLog(const std::filesystem::path& file) {
    std::error_code ignored;
    for (const char* part : {"", Log}) std::filesystem::remove(file.string() + part, ignored);
}

// A file, with its log, that is needed for a moment. One that a killed game left goes first.
class Scratch {
public:
    explicit Scratch(std::filesystem::path file) : path(std::move(file)) { RemoveWithLog(path); }
    ~Scratch() { RemoveWithLog(path); }
    Scratch(const Scratch&) = delete;

    const std::filesystem::path path;
};

// Beside it. Only a whole one gets its name.
std::filesystem::path KeepCopy(const std::filesystem::path& file) {
    const Scratch copy(file.string() + ".copy");
    CopyWithLog(file, copy.path);
    const std::filesystem::path kept = FreeNameBeside(file);
    for (const char* part : {"", Log})
        if (std::filesystem::exists(copy.path.string() + part))
            std::filesystem::rename(copy.path.string() + part, kept.string() + part);
    return kept;
}

auto OpenAsItIs(const char* file) {
    sqlite3* opened = nullptr;
    sqlite3_open(file, &opened);
    return std::unique_ptr<sqlite3, decltype(&sqlite3_close)>(opened, &sqlite3_close);
}

std::string AllPages(sqlite3* opened) {
    sqlite3_int64 size = 0;
    const std::unique_ptr<unsigned char, decltype(&sqlite3_free)> pages(sqlite3_serialize(opened, "main", &size, 0),
                                                                        &sqlite3_free);
    return {reinterpret_cast<const char*>(pages.get()), pages ? static_cast<std::size_t>(size) : 0};
}

// That of a sound file tells how to read all others.
std::string SoundFirstPage() {
    constexpr std::size_t CountOfPages = 28;
    const auto opened = OpenAsItIs(":memory:");
    Run(opened.get(), MakeTable);
    return AllPages(opened.get()).substr(0, PageSize).replace(CountOfPages, 4, 4, '\0'); // as many as there are
}

std::runtime_error CannotKeep(const std::filesystem::path& where, const std::string& why) {
    return std::runtime_error("The park can't be kept in " + where.string() + ": " + why);
}

// The database would only speak of an error.
void CheckRights(const std::filesystem::path& file) {
    if (access(file.c_str(), F_OK) != 0) return; // it is made
    if (access(file.c_str(), R_OK) != 0) throw CannotKeep(file, "there is no right to read it");
    if (access(file.c_str(), W_OK) != 0) throw CannotKeep(file, "there is no right to change it");
}

} // namespace

void SaveStore::CloseDatabase::operator()(sqlite3* database) const { sqlite3_close(database); }
void SaveStore::EndStatement::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

SaveStore::SaveStore(const std::filesystem::path& folder, bool isSynced) {
    std::error_code failure;
    std::filesystem::create_directories(folder, failure);
    if (!failure && access(folder.c_str(), W_OK) != 0) failure.assign(errno, std::generic_category());
    if (failure) throw CannotKeep(folder, failure.message());
    const std::filesystem::path file = folder / "saves.db";
    for (const char* part : {"", Log}) CheckRights(file.string() + part);
    const bool isEmpty = std::filesystem::exists(file) && std::filesystem::is_empty(file);
    const bool hasLog = std::filesystem::exists(file.string() + Log);
    if (isEmpty && !hasLog) spdlog::warn("{} is empty: the game starts anew", file.string());
    bool isRescued = isEmpty;

    // Beside an empty file the log would be thrown away.
    const bool isRead = (!isEmpty || !hasLog) && Read(file, isSynced);
    if (!isRead) {
        isRescued = true;
        Rescue(file, isSynced);
    }
    PrepareWrites();
    BeginLog(); // a new file takes its room before the device can be full
    if (isRescued) Set(WasRescued, 1);
}

SaveStore::~SaveStore() {
    Flush();
    if (!_unsaved.empty()) spdlog::error("{} values are lost: they could not be saved", _unsaved.size());
}

void SaveStore::PrepareWrites() {
    _write = Prepare(_database.get(), "INSERT OR REPLACE INTO saves(id, key, value) VALUES(?1, ?2, ?3)");
    _delete = Prepare(_database.get(), "DELETE FROM saves WHERE id = ?1");
    _begin = Prepare(_database.get(), "BEGIN");
    _commit = Prepare(_database.get(), "COMMIT");
    sqlite3_wal_hook(
        _database.get(),
        [](void* pages, sqlite3*, const char*, int count) {
            *static_cast<int*>(pages) = count;
            return SQLITE_OK;
        },
        &_loggedPages);
}

void SaveStore::ForgetWrites() {
    for (Statement* statement : {&_write, &_delete, &_begin, &_commit}) statement->reset();
}

// Nothing when the file is no database. One that this call made and can't use goes again: the next start would take it
// for a damaged one.
SaveStore::Database SaveStore::Open(const std::filesystem::path& file, bool isSynced) {
    const bool isNew = !std::filesystem::exists(file) && !std::filesystem::exists(file.string() + Log);
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(file.c_str(), &opened);
    Database database(opened);
    if (result != SQLITE_OK) throw CannotKeep(file, sqlite3_errmsg(opened));
    sqlite3_busy_timeout(opened, MillisecondsForTheOther); // the last run may still be closing
    int room = GrowthStep;
    sqlite3_file_control(opened, "main", SQLITE_FCNTL_CHUNK_SIZE, &room);
    Run(opened, "PRAGMA locking_mode = EXCLUSIVE");
    Run(opened, "PRAGMA secure_delete = ON"); // a rescue reads each page, and must find nothing old there
    const bool isReady = Run(opened, "PRAGMA journal_mode = WAL") &&
                         Run(opened, isSynced ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = NORMAL") &&
                         Run(opened, "PRAGMA wal_autocheckpoint = 0") && Run(opened, MakeTable);
    if (isReady) return database;
    switch (sqlite3_errcode(opened)) {
        case SQLITE_BUSY:
        case SQLITE_LOCKED:
            throw SavesInUse(file.string() + " is in use by another running game");
        case SQLITE_ERROR: // says to need a newer library
            if (isNew) break;
            [[fallthrough]];
        case SQLITE_CORRUPT:
        case SQLITE_NOTADB:
            KeepLog(opened);
            return nullptr;
        default:
            break;
    }
    const std::runtime_error failure = CannotKeep(file, sqlite3_errmsg(opened));
    database.reset();
    if (isNew) RemoveWithLog(file);
    throw failure;
}

// False when the file is damaged, or its log another one's; both then stay as they are.
bool SaveStore::Read(const std::filesystem::path& file, bool isSynced) {
    _rows.clear();
    // Looked at before it is locked: closing a file again gives up all locks on it.
    const bool isLogOfFile = IsLogOfFile(file.string() + Log, file);
    _database = Open(file, isSynced);
    if (_database && isLogOfFile && Load()) return true;
    if (_database) KeepLog(_database.get());
    _database.reset();
    return false;
}

// The file and its log stay as they are until something whole can take their place.
void SaveStore::Rescue(const std::filesystem::path& file, bool isSynced) {
    try {
        if (std::filesystem::exists(file.string() + Log) && ReadAlone(file, isSynced)) return;
        Mend(file);
    } catch (const std::filesystem::filesystem_error& failure) {
        throw CannotKeep(file,
                         "it is damaged and can't be mended, perhaps for lack of room: " + failure.code().message());
    }
    _database = Open(file, isSynced);
}

// Without its log, which may be from another moment than the file.
bool SaveStore::ReadAlone(const std::filesystem::path& file, bool isSynced) {
    {
        const Scratch alone(file.string() + ".alone");
        std::filesystem::copy_file(file, alone.path);
        const bool isSound = Read(alone.path, isSynced) && !_rows.empty();
        _database.reset();
        if (!isSound) return false;
    }
    const std::filesystem::path kept = KeepCopy(file);
    std::filesystem::remove(file.string() + Log);
    spdlog::error("{}{} doesn't belong to its file, which is read without it; both are kept as {}", file.string(), Log,
                  kept.filename().string());
    return Read(file, isSynced);
}

SaveStore::Statement SaveStore::Prepare(sqlite3* database, const char* sql) {
    sqlite3_stmt* statement = nullptr;
    sqlite3_prepare_v3(database, sql, -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr);
    return Statement(statement);
}

// False when the file is damaged.
bool SaveStore::Load() {
    const Statement check = Prepare(_database.get(), "PRAGMA quick_check(1)");
    if (!check || sqlite3_step(check.get()) != SQLITE_ROW ||
        std::string_view(reinterpret_cast<const char*>(sqlite3_column_text(check.get(), 0))) != "ok")
        return false;
    const Statement all = Prepare(_database.get(), "SELECT id, key, value FROM saves ORDER BY id");
    int result = SQLITE_ERROR;
    while (all && (result = sqlite3_step(all.get())) == SQLITE_ROW) ReadRow(all.get());
    return result == SQLITE_DONE;
}

// Puts a sound file with all that can still be read in the place of a damaged one.
void SaveStore::Mend(const std::filesystem::path& file) {
    const std::filesystem::path log = file.string() + Log;
    const Scratch sound(file.string() + ".mended");
    Salvage(file);
    const std::size_t count = _rows.size();
    _rows[WasRescued].value = 1; // if it is killed before it can tell
    WriteAnew(sound.path, NumberAfter(log));
    const std::filesystem::path kept = KeepCopy(file);
    spdlog::error("{} is damaged and kept as {}: {} values could be saved", file.string(), kept.filename().string(),
                  count);
    std::filesystem::rename(sound.path, file);
    std::filesystem::remove(log); // killed before this, the next start sees by its number that it is another one's
}

void SaveStore::Salvage(const std::filesystem::path& file) {
    const std::string firstPage = SoundFirstPage();
    const Scratch copy(file.string() + ".copy");
    CopyWithLog(file, copy.path);
    std::fstream(copy.path, std::ios::in | std::ios::out | std::ios::binary) << firstPage;
    if (std::filesystem::file_size(copy.path) < 2 * PageSize) // that page names the second one
        std::filesystem::resize_file(copy.path, 2 * PageSize);
    const auto opened = OpenAsItIs(copy.path.c_str());
    Run(opened.get(), "PRAGMA locking_mode = EXCLUSIVE"); // it takes no more room
    std::string pages = AllPages(opened.get());           // as new as the log has them
    if (pages.empty()) throw CannotKeep(copy.path, sqlite3_errmsg(opened.get()));
    ReadRowByRow(pages.replace(0, PageSize, firstPage));
}

// From each page that holds values by itself, so that a damaged one costs only what stood on it, and nothing where it
// only led to others.
void SaveStore::ReadRowByRow(std::string& pages) {
    constexpr char HoldsValues = 13; // a page's first byte
    const auto size = static_cast<sqlite3_int64>(pages.size());
    const auto opened = OpenAsItIs(":memory:");
    sqlite3_deserialize(opened.get(), "main", reinterpret_cast<unsigned char*>(pages.data()), size, size, 0);
    _rows.clear();
    for (std::size_t page = 1; page < pages.size() / PageSize; ++page) {
        if (pages[page * PageSize] != HoldsValues) continue;
        Run(opened.get(), "PRAGMA writable_schema = ON");
        Run(opened.get(), ("UPDATE sqlite_schema SET rootpage = " + std::to_string(page + 1)).c_str());
        Run(opened.get(), "PRAGMA writable_schema = RESET"); // forgets where the table was
        for (const char* rows : {"SELECT id, key, value FROM saves ORDER BY id",
                                 "SELECT id, key, value FROM saves ORDER BY id DESC"}) { // up to what can't be read
            const Statement all = Prepare(opened.get(), rows);
            while (all && sqlite3_step(all.get()) == SQLITE_ROW) ReadRow(all.get());
        }
    }
}

void SaveStore::WriteAnew(const std::filesystem::path& file, std::uint32_t number) {
    _database = Open(file, true);
    Run(_database.get(), ("PRAGMA user_version = " + std::to_string(number)).c_str());
    PrepareWrites();
    _nextId = 1; // a damaged page may have given two the same
    for (auto& [key, row] : _rows) {
        row.id = _nextId++;
        _unsaved.insert(key);
    }
    Flush();
    ForgetWrites();
    _database.reset(); // moves the log into the file, if there is room
    if (_isRefused || std::filesystem::exists(file.string() + Log))
        throw CannotKeep(file, "there is no room for all that could be saved");
}

void SaveStore::ReadRow(sqlite3_stmt* row) {
    const auto text = [row](int column) {
        const auto* bytes = static_cast<const char*>(sqlite3_column_blob(row, column));
        return std::string(bytes ? bytes : "", static_cast<std::size_t>(sqlite3_column_bytes(row, column)));
    };
    const std::int64_t id = sqlite3_column_int64(row, 0);
    Value value;
    switch (sqlite3_column_type(row, 2)) {
        case SQLITE_INTEGER:
            value = sqlite3_column_int(row, 2);
            break;
        case SQLITE_FLOAT:
            value = static_cast<float>(sqlite3_column_double(row, 2));
            break;
        default:
            value = text(2);
    }
    _rows.insert_or_assign(text(1), Row{id, std::move(value)});
    _nextId = std::max(_nextId, id + 1);
}

void SaveStore::Set(std::string_view key, Value value) {
    Change(key, std::move(value));
    Flush();
}
void SaveStore::SetWithNextWrite(std::string_view key, Value value) { Change(key, std::move(value)); }
void SaveStore::Delete(std::string_view key) {
    if (!_rows.contains(key)) return;
    Change(key, std::nullopt);
    Flush();
}

const SaveStore::Value* SaveStore::Find(std::string_view key) const {
    const auto row = _rows.find(key);
    return row == _rows.end() || !row->second.value ? nullptr : &*row->second.value;
}

void SaveStore::Change(std::string_view key, std::optional<Value> value) {
    auto row = _rows.find(key);
    if (row == _rows.end()) row = _rows.emplace(key, Row{_nextId++, {}}).first;
    if (row->second.value != value) {
        auto before = std::exchange(row->second.value, std::move(value));
        if (_batches > 0) _changes.emplace_back(key, std::move(before));
        _unsaved.emplace(key);
    }
}

SaveStore::Batch::~Batch() {
    if (std::uncaught_exceptions() > _failuresBefore) _store.TakeBack(_changesBefore);
    if (--_store._batches == 0) _store._changes.clear();
    _store.Flush();
}

void SaveStore::TakeBack(std::size_t changesToKeep) {
    for (; _changes.size() > changesToKeep; _changes.pop_back())
        _rows.find(_changes.back().first)->second.value = std::move(_changes.back().second);
}

void SaveStore::Flush() {
    if (_batches > 0 || _unsaved.empty()) return;
    _isQuiet = false;
    const bool isOne = _unsaved.size() == 1;
    bool isSaved = isOne || Run(_begin.get());
    for (const std::string& key : _unsaved) isSaved = isSaved && Write(key);
    if (!isOne) isSaved = isSaved && Run(_commit.get());
    if (!isSaved) {
        const std::string why = sqlite3_errmsg(_database.get());
        if (!sqlite3_get_autocommit(_database.get())) Run(_database.get(), "ROLLBACK");
        if (std::exchange(_loggedPages, 0) > 0) { // on a full device there is still the space of the log
            MoveLogIntoFile();
            return Flush();
        }
        if (!std::exchange(_isRefused, true))
            spdlog::error("Nothing can be saved now; it is tried again with each change: {}", why);
        return;
    }
    for (const std::string& key : _unsaved)
        if (const auto row = _rows.find(key); !row->second.value) _rows.erase(row);
    _unsaved.clear();
    if (std::exchange(_isRefused, false)) spdlog::info("Everything is saved again");
}

bool SaveStore::Write(const std::string& key) {
    const Row& row = _rows.find(key)->second;
    sqlite3_stmt* statement = row.value ? _write.get() : _delete.get();
    sqlite3_bind_int64(statement, 1, row.id);
    if (row.value) {
        sqlite3_bind_text(statement, 2, key.data(), static_cast<int>(key.size()), SQLITE_STATIC);
        if (const int* whole = std::get_if<int>(&*row.value))
            sqlite3_bind_int(statement, 3, *whole);
        else if (const float* number = std::get_if<float>(&*row.value))
            sqlite3_bind_double(statement, 3, static_cast<double>(*number));
        else if (const std::string* text = std::get_if<std::string>(&*row.value))
            sqlite3_bind_text(statement, 3, text->data(), static_cast<int>(text->size()), SQLITE_STATIC);
    }
    return Run(statement);
}

void SaveStore::SetAside(std::string_view key, std::string text) {
    Set(SetAsidePrefix + std::string(key), std::move(text));
}
const std::string* SaveStore::FindSetAside(std::string_view key) const {
    return Find<std::string>(SetAsidePrefix + std::string(key));
}

void SaveStore::Tidy() {
    const bool isQuiet = std::exchange(_isQuiet, true);
    if (_loggedPages < PagesWorthTidying || (!isQuiet && _loggedPages < 4 * PagesWorthTidying)) return;
    BeginLog();
}

// With its number, see IsLogOfFile. The first write waits for the disk: better this one than the next of the game.
void SaveStore::BeginLog() {
    MoveLogIntoFile();
    const Statement number = Prepare(_database.get(), "PRAGMA user_version");
    if (!number || sqlite3_step(number.get()) != SQLITE_ROW) return;
    const std::string next = std::to_string(sqlite3_column_int(number.get(), 0) + 1);
    sqlite3_reset(number.get());
    Run(_database.get(),
        ("BEGIN; PRAGMA user_version = " + next + "; PRAGMA application_id = " + next + "; COMMIT").c_str());
}

// The next write begins the log anew, in the space it has.
void SaveStore::MoveLogIntoFile() {
    sqlite3_wal_checkpoint_v2(_database.get(), nullptr, SQLITE_CHECKPOINT_PASSIVE, nullptr, nullptr);
}
