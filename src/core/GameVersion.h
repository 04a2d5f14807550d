/*
 * Holds the version text that Process writes into its Application.
 */
#pragma once

inline constexpr auto GameVersion = "2.28";
