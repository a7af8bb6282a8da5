/*
 * Joins the session's data to the insights: the session model gives the count and tells whether
 * this is the first session, and the funnel service takes the finished record.
 */
#pragma once

#include "base/container.h"
#include "client/core/analytics/insights_model.h"
#include "client/core/analytics/session_model.h"
#include "client/core/wiring/model.h"

namespace qs::monitoring {
class INewRelicFunnelService;
}

namespace qs::analytics {

class InsightsModel final : public Model, public IInsightsModel {
 public:
  void LogInsight(const Insight& insight) override;

  std::int64_t SessionCount() const { return _sessionModel.SessionCount(); }
  // The return type is qualified because the method hides the type of the same name inside the
  // class.
  analytics::SessionType SessionType() const;

 private:
  ISessionModel& _sessionModel = Inject<ISessionModel>();
  monitoring::INewRelicFunnelService& _funnelService = Inject<monitoring::INewRelicFunnelService>();
};

}  // namespace qs::analytics
