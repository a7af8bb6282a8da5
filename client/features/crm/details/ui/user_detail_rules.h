#pragma once

#include <string>

#include "api/crm/forward.h"

namespace qs::crm {

inline constexpr int kMinPhoneLength = 9;
inline constexpr int kMaxPhoneLength = 15;

// Returns the key of the message that tells the player what is wrong with the text; "" if it can be sent.
const char* FindMistake(api::crm::CrmUserDetailType detailType, const std::string& text);

}  // namespace qs::crm
