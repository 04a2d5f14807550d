/*
 * Instantiates a template and later releases its folder, on disabling or on destruction.
 */
#include "core/helpers/SingleAssetLoader.h"

#include "engine/content/ContentKind.h"

static const ContentKind<SingleAssetLoader> singleAssetLoaderKind;

void SingleAssetLoader::Start() {
    _isLoaded = true;
    _needs->templates.Instantiate(_asset, Owner()).SetActive(true);
}

void SingleAssetLoader::Disable() {
    if (_unloadOnDisable) Release();
}

void SingleAssetLoader::OnDestroy() {
    if (!_unloadOnDisable) Release();
}

void SingleAssetLoader::Release() {
    // The flag lets only the first call after a start release; "levels/first/Park" releases
    // "levels/first".
    if (std::exchange(_isLoaded, false)) _needs->templates.Release(_asset.substr(0, _asset.rfind('/')));
}
