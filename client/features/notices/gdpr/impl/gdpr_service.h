#pragma once

#include <exception>
#include <memory>
#include <string>

#include "api/gdpr/forward.h"
#include "api/init/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"
#include "client/features/notices/gdpr/gdpr_service.h"

namespace qs::api::gdpr {
class IGDPRApi;
}
namespace qs::device {
class IEngineApplication;
class IEngineLifecycle;
class INativeMessageBox;
}  // namespace qs::device

namespace qs::notices::gdpr {

class GdprService final : public Model, public IGdprService {
 public:
  GdprService();
  // A restart closes the popup with all other views, so the next start asks again.
  void Reset() override;

  std::shared_ptr<IPromise<>> RequestConsent(Popup popup) override;
  void CheckConsent() override;
  bool CanReviewConsent() const override { return _isEnabled && !_reviewUrl.empty(); }
  std::shared_ptr<IPromise<>> ReviewConsent() override;
  void ToggleRedirectToReviewUrl(bool isEnabled) override;

 private:
  void OnAbTests(const network::RecordList<api::init::IAbTest>& tests);
  void OnPaused(bool isPaused);

  Task<std::shared_ptr<api::gdpr::IGDPRConsentData>> GetStatus();
  Task<> FollowUp(std::shared_ptr<IPromise<>> request);
  Task<> PublishStatus();
  void OnAnswer(const api::gdpr::IGDPRConsentData& answer);
  void OnFailure(const std::exception_ptr& failure);
  void ShowPopup(const std::string& text);
  void OnPopupEnded();
  void OpenUrl(const std::string& url);
  void Publish(const api::gdpr::IGDPRConsentData& answer);
  void FailRequest(const std::exception_ptr& failure);
  std::shared_ptr<IPromise<>> TakeRequest();

  api::gdpr::IGDPRApi& _api = Inject<api::gdpr::IGDPRApi>();
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  device::INativeMessageBox& _messageBox = Inject<device::INativeMessageBox>();
  device::IEngineApplication& _application = Inject<device::IEngineApplication>();
  device::IEngineLifecycle& _lifecycle = Inject<device::IEngineLifecycle>();

  std::shared_ptr<IPromise<>> _request;
  std::shared_ptr<IPromise<>> _reviewRequest;
  Popup _popup;
  std::string _reviewUrl;
  bool _isAsking = false;  // the popup is open
  // The player may go back to the form in the browser more than once, so each return to the client can bring news.
  bool _isFormOpen = false;
  bool _isEnabled = true;
  bool _isRedirected = true;
};

}  // namespace qs::notices::gdpr
