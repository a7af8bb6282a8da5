#pragma once

#include "client/core/analytics/abstract_analytics_model.h"

namespace qs::notices {

// Analytics events for player notices.
class PlayerNoticesAnalyticsModel final : public analytics::AbstractAnalyticsModel {
 public:
  // If hasDownloadFailed is false, the download timed out.
  void LogEventImageDownloadFailed(int noticeId, bool hasDownloadFailed) {
    LogEvent("player_notice_image_download_failed", {.ItemType = "notice_id",
                                                     .ItemId = std::to_string(noticeId),
                                                     .ArgumentType = "did_timeout",
                                                     .ArgumentChange = !hasDownloadFailed});
  }
};

}  // namespace qs::notices
