#pragma once

#include <memory>
#include <utility>

#include "base/cancellation.h"
#include "base/collections/bindable_property.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"

namespace qs::charms {

class CharmData;
class CharmSocketModel;
class CharmsModel;
enum class CharmStatusType;

// The charm that the player has selected on the charms screens. Also takes a charm without uses out of the socket.
class CharmsSelectedModel final : public Model {
 public:
  void Initialize() override;
  void Reset() override;

  // Null if none is selected.
  collections::IBindableProperty<std::shared_ptr<CharmData>>& SelectedCharm() { return _selectedCharm; }
  void SetCharmSelected(std::shared_ptr<CharmData> charm) { _selectedCharm.Set(std::move(charm)); }

 private:
  void OnCharmsReceived();
  void OnCharmStatusChanged(CharmStatusType status);
  bool IsUsedUp(CharmStatusType status) const;
  Task<> Unsocket();
  Task<> UnsocketLater(int charmId, CancellationToken token);

  CharmsModel& _charms = Inject<CharmsModel>();
  CharmSocketModel& _socket = Inject<CharmSocketModel>();
  collections::MutableBindableProperty<std::shared_ptr<CharmData>> _selectedCharm;
  CancellationSource _unsocketing;
  int _refusedCharm = 0;  // the backend keeps it in the socket although it is used up
};

}  // namespace qs::charms
