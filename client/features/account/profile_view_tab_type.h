#pragma once

namespace qs::account {

// The payload of the profile screen: the tab on which it opens.
enum class ProfileViewTabType { Profile, Achievements, Settings };

}  // namespace qs::account
