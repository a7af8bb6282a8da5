#include "client/boot/unbuilt.h"
#include "client/boot/unbuilt/missing_provider.h"
#include "client/features/native_slots/tolvar_libraries_prewarm_operation_factory.h"

namespace qs::app {
namespace {

class NoPrewarm final : public Object, public native_slots::ITolvarLibrariesPrewarmOperationFactory {
 public:
  bool EnablePrewarm() const override { return false; }
  void SetEnablePrewarm(bool) override {}
  // Finishes at once with success, so a caller that awaits it without checking EnablePrewarm()
  // carries on.
  Task<> Get(CancellationToken) override { return Task<>::FromResult(); }
};

void BindNativeSlotsStandIns(Container& container) {
  BindMissingProvider<slots::ITolvarLoaderFactory>(container, "native games");
  container.Bind<NoPrewarm>().As<native_slots::ITolvarLibrariesPrewarmOperationFactory>().IfUnbound();
}

const Unbuilt kNativeSlots({
    .Bindings = {"NativeSlotsInstaller"},
    .StandIns = BindNativeSlotsStandIns,
});

}  // namespace
}  // namespace qs::app
