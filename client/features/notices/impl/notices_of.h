#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "api/notices/records.h"
#include "base/exception.h"

namespace qs::notices {

// Returns the notices in the backend's order. A response without a list is an error, not "no notices pending".
inline std::vector<std::shared_ptr<api::notices::INoticeDetail>> NoticesOf(
    const std::shared_ptr<api::notices::INoticeList>& answer) {
  if (!answer || !answer->Notice) throw ArgumentException("The answer has no list of notices");
  if (std::ranges::count(*answer->Notice, nullptr) > 0) throw ArgumentException("The answer has an empty notice");
  return *answer->Notice;
}

template <class Notice>
void SortByPriority(std::vector<std::shared_ptr<Notice>>& notices) {
  std::ranges::stable_sort(notices, {}, [](const auto& each) { return each->Details->Priority; });
}

}  // namespace qs::notices
