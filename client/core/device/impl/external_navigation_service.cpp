#include "client/core/device/external_navigation_service.h"

#include <utility>

#include "client/core/device/engine_lifecycle.h"

namespace qs::device {
namespace {

class ExternalNavigationService final : public Object, public IExternalNavigationService {
 public:
  explicit ExternalNavigationService(IEngineLifecycle& lifecycle) {
    lifecycle.ApplicationPaused += {this, &ExternalNavigationService::OnPaused};
  }

  std::shared_ptr<IPromise<>> OpenAppSettings() override {
    _returned = Make<Promise<>>();
    return _returned;
  }

 private:
  void OnPaused(bool paused) {
    if (paused || !_returned) return;
    std::exchange(_returned, nullptr)->Dispatch();
  }

  std::shared_ptr<Promise<>> _returned;
};

}  // namespace

std::shared_ptr<IExternalNavigationService> ExternalNavigationServiceFactory::Create(IEngineLifecycle& lifecycle) {
  return Make<ExternalNavigationService>(lifecycle);
}

}  // namespace qs::device
