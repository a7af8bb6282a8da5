#pragma once

namespace qs::charms {

// The two currencies that summons spend.
enum class CharmsShardType { Normal, Special };

}  // namespace qs::charms
