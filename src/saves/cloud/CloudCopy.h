#pragma once
#include "platform/cloud/CloudRecord.h"

class PrefsManager;
struct ApprovedKeys;

// What of the saves travels, as it is now.
CloudRecord MakeCloudCopy(const PrefsManager& prefs, const ApprovedKeys& keys);

// Throws when a value can't be one of its key.
void CheckCloudCopy(const ApprovedKeys& keys, const CloudRecord& copy);

// Puts a copy in the place of the saves: each of the keys has its value afterwards, or is gone. In one write, or not at
// all: throws as CheckCloudCopy does.
void TakeCloudCopy(PrefsManager& prefs, const ApprovedKeys& keys, const CloudRecord& copy);
