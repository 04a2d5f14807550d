#pragma once
class Process;

// Makes in the process's container what all interfaces share: WidgetArt, Interface and WidgetTouches.
void AddInterface(Process& process);
