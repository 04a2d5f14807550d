#pragma once
#include <string>

class Application;
class Button;
class Rect;
class Texts;

// Why a tap there did nothing, for a moment.
void SayOver(const Rect& place, std::string words);

// A button that leads out of the game, to a page or a letter. Where the device can't open that, the button says so.
// Returns whether it could.
bool OpenLinkFrom(const Button& button, const std::string& address, const Application& application, Texts& texts);
