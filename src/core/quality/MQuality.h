#pragma once
#include <string>
#include <vector>

class SaveStore;

// How finely the game is drawn. The renderer has a level for each, by these names.
enum class Quality { Low = 0, Lumex = 1 };

// Chooses the graphics quality by what the device can do, when the game first starts; it is kept on this device.
class MQuality {
public:
    struct Device {
        float rating = 0;                // 0: nobody knows
        std::vector<std::string> levels; // of its renderer
    };
    float _lowMaxScores = 1; // the best rating of a weak device

    explicit MQuality(SaveStore& store) : _store(store) {}

    void ReadQuality(Device device); // once there is something to draw with
    void SetQuality(::Quality quality);
    ::Quality GetRecommendedQuality() const;
    ::Quality Quality() const { return _quality; } // Low until it was read
    int Level() const { return _level; }           // of the renderer

private:
    void Apply(::Quality quality);

    SaveStore& _store;
    Device _device;
    ::Quality _quality = ::Quality::Low;
    int _level = 0;
};
