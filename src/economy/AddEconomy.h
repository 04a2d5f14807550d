#pragma once
class Process;

// Makes in the process's container what multiplies money and speed whatever park runs: GlobalBuffStats, IncomeBoosts,
// MIncomeBoostSources, MSpeed, and what outfits and cards add.
void AddEconomy(Process& process);
