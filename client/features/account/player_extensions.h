#pragma once

#include <memory>

#include "api/shared/forward.h"

namespace qs::account {

// The record's experience, or one made from its level and XP. Null if it has no experience and lacks either number.
std::shared_ptr<api::shared::IPlayerExperience> GetExperience(api::shared::IPlayer& player);

}  // namespace qs::account
