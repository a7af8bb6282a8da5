#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/persistence_missions/persistence_model.h"

namespace qs::app {
namespace {

class NoPersistenceMissions final : public Object, public persistence_missions::IPersistenceModel {
 public:
  using MissionPtr = std::shared_ptr<missions::Mission>;

  const std::vector<MissionPtr>& AllActivePersistenceMissions() const override { return _none; }
  collections::IBindableProperty<MissionPtr>& CurrentPersistenceMission() override { return _current; }
  void ResetCurrentPersistenceGame() override {}

 private:
  const std::vector<MissionPtr> _none;
  collections::BindableProperty<MissionPtr> _current;
};

void BindPersistenceStandIns(Container& container) {
  container.Bind<NoPersistenceMissions>().As<persistence_missions::IPersistenceModel>();
}

const Unbuilt kPersistenceMissions({
    .Bindings = {"OpenPersistenceGamePopupCommand", "PersistenceModel"},
    .Views = {"PersistenceSpaceMapView", "PersistenceSlotView", "PersistenceCompletedPopupView"},
    .StandIns = BindPersistenceStandIns,
});

}  // namespace
}  // namespace qs::app
