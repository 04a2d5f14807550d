#pragma once
#include <functional>

class BaseUI;
class Subscriptions;

// What was just bought opens by itself, boxes and clothes. These call when the screen that shows it begins to leave, or
// is gone; at once when there is none.
void WhenLootLeaves(const BaseUI& ui, Subscriptions& lifetime, std::function<void()> then);
void WhenLootIsGone(const BaseUI& ui, Subscriptions& lifetime, std::function<void()> then);
bool IsLootShown(const BaseUI& ui);
