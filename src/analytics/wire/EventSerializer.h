#pragma once
#include <string>
#include <string_view>

struct EventBatchDto;

// The bytes of a batch: its values by their place, without names, compressed in blocks. Batches lie on the disk like
// this, too.
namespace EventSerializer {

std::string Serialize(const EventBatchDto& batch);
bool IsWhole(std::string_view batch); // not cut short

// The call that carries a batch compresses it once more, as the server expects it.
std::string WrapForCall(std::string_view batch);
bool IsResponse(std::string_view message); // the server's word that it has the batch

} // namespace EventSerializer
