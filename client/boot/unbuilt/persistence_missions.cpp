#include "client/boot/unbuilt.h"
#include "base/container.h"
#include "client/features/persistence_missions/persistence_model.h"

namespace qs::app {
namespace {

class NoPersistenceMissions final : public Object, public persistence_missions::IPersistenceModel {
 public:
  using Mission = std::shared_ptr<missions::Mission>;

  const std::vector<Mission>& AllActivePersistenceMissions() const override { return _active; }
  collections::IBindableProperty<Mission>& CurrentPersistenceMission() override { return _current; }
  void ResetCurrentPersistenceGame() override {}

 private:
  const std::vector<Mission> _active;
  collections::BindableProperty<Mission> _current;
};

void BindPersistenceMissionsStandIns(Container& container) {
  container.Bind<NoPersistenceMissions>().As<persistence_missions::IPersistenceModel>().IfUnbound();
}

const Unbuilt kPersistenceMissions({
    .Bindings = {"OpenPersistenceGamePopupCommand", "PersistenceModel"},
    .Views = {"PersistenceSpaceMapView", "PersistenceSlotView", "PersistenceCompletedPopupView"},
    .StandIns = BindPersistenceMissionsStandIns,
});

}  // namespace
}  // namespace qs::app
