/*
 * Declares the handler that answers the end of a season with a popup; the enabled flag and the
 * stopping of auto-spin come from its slots base class.
 */
#pragma once

#include "base/container.h"
#include "client/features/slots/base_handler.h"

namespace qs::app {
class IServerTimeProvider;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::seasons {

class ISeasonModel;

class SeasonEndHandler final : public slots::BaseHandler {
 public:
  SeasonEndHandler();

  // False means that this call opened nothing, so it can be asked again.
  bool TryExecuteAction() override;

 private:
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  ISeasonModel& _seasons = Inject<ISeasonModel>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
};

}  // namespace qs::seasons
