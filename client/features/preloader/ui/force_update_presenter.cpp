/*
 * Opens the upgrade URL when either button of the update popup is clicked. SetPayload has to run
 * before Initialize, which reads the stored URL to decide whether the buttons work.
 */
#include "client/features/preloader/ui/force_update_presenter.h"

#include "api/init/records.h"
#include "base/log/log.h"
#include "base/text.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/web/url_navigation_service.h"

namespace qs::preloader {
namespace {

constexpr errors::CataloguedError kNoUpgradeUrl{"No Upgrade URL set for Update Required popup."};  // a text, not a key

}  // namespace

void ForceUpdatePresenter::SetPayload(std::shared_ptr<api::init::IVersionControl> version) {
  _upgradeUrl = version ? version->UpgradeUrl : "";
}

void ForceUpdatePresenter::Initialize() {
  View().CloseClicked += {this, &ForceUpdatePresenter::OnExit};
  View().OkClicked += {this, &ForceUpdatePresenter::OnExit};
  View().Configure(!_upgradeUrl.empty());
}

void ForceUpdatePresenter::OnExit() {
  // A URL of spaces only passes the empty check in Initialize, so the buttons are on; here it
  // trims to nothing and the error is reported instead.
  if (Trim(_upgradeUrl).empty()) return _errorReporter.Report(kNoUpgradeUrl());
  Log::Info(this, "Navigating to update url at: {0}", _upgradeUrl);
  _navigation.OpenURL(_upgradeUrl);
}

}  // namespace qs::preloader
