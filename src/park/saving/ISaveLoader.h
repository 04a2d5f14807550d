#pragma once

// Loads and saves a part of the running park.
struct ISaveLoader {
    virtual ~ISaveLoader() = default;
    virtual void Save() = 0;
    virtual void Load() = 0;
    virtual void ClearSaves() = 0;        // for the next park; saves nothing more
    virtual void ClearSavesByDebug() = 0; // this park is new again, and saved so
};
