#pragma once
class Process;

// Makes in the process's container what earns the studio its living: so far MAds and the service behind it.
void AddMonetisation(Process& process);
