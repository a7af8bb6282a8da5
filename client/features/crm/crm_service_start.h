#pragma once

#include "base/callback.h"

namespace qs::crm {

// Configures ICrmService with the first init data that has settings for it. The service ignores earlier listeners, so a
// model subscribes in here:
//
//   void Initialize() override { _start.WhenConfigured({this, &BannerModel::SubscribeToCrms}); }
class ICrmServiceStart {
 public:
  virtual ~ICrmServiceStart() = default;
  // Calls the listener once: now if the service is configured already, otherwise when it is.
  virtual void WhenConfigured(Action subscribe) = 0;
};

}  // namespace qs::crm
