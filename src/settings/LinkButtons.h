#pragma once
#include <string>

class Application;
class Button;
class Texts;

// A button that leads out of the game, to a page or a letter. Where the device can't open that, the button says so.
// Returns whether it could.
bool OpenLinkFrom(const Button& button, const std::string& address, const Application& application, Texts& texts);
