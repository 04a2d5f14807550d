#pragma once

class MUI;

bool IsWindowOpen(const MUI& ui); // another one than the main screen
