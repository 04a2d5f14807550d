#pragma once
#include "park/skins/SkinController.h"

class MCamera;
class MInterstitials;
class MRemoteConfig;
class MUI;
class ParkMarks;
class PrefsManager;
class WindowEvents;

// For buildings whose look the player chooses: the camera comes close, and the building shows each look in turn.
class SelectionSkinController : public SkinController {
public:
    using Super = SkinController;

    bool HaveSkins() const override { return true; }
    void Measure() override;
    void StartSkinSelection(bool firstTime, float delay) override;

private:
    float SizeForCamera() const;
    Task<> EnableSkinSelection(double delay);
    void OnSkinSelected(int index);
    void OnSkinApplied(int index);

    friend Container;
    struct Needs {
        MUI& mUI;
        MCamera& mCamera;
        WindowEvents& windowEvents;
        ParkMarks& parkMarks;
        MInterstitials& mInterstitials;
        PrefsManager& prefsManager;
        const MRemoteConfig& mRemoteConfig;
    };
    Given<Needs> _needs;
    Ref<Object> _cameraPoint; // the middle of the building
    Vec3 _size{0};            // of the building
    bool _firstTime = false;  // the building is new
    Subscriptions _choosing;
};
