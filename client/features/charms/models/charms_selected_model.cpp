#include "client/features/charms/models/charms_selected_model.h"

#include <utility>

#include "base/exception.h"
#include "client/core/network/web_request_exceptions.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/charm_socket_model.h"
#include "client/features/charms/models/charms_model.h"
#include "client/features/charms/models/wrapped_charm_boost.h"
#include "engine/waits.h"

namespace qs::charms {
namespace {

// A pack has no boost that runs, so the game shows the full charm for this long.
constexpr TimeSpan kNoBoostDurationUnsocketOffset{TimeSpan::kTicksPerSecond};

}  // namespace

void CharmsSelectedModel::Initialize() {
  _charms.CharmsReceived += {this, &CharmsSelectedModel::OnCharmsReceived};
  _socket.CharmStatusChanged += {this, &CharmsSelectedModel::OnCharmStatusChanged};
}

void CharmsSelectedModel::Reset() {
  _unsocketing.Cancel();
  _selectedCharm.Set(nullptr);
  _refusedCharm = 0;
}

// The charms are new objects. An open screen keeps its selection.
void CharmsSelectedModel::OnCharmsReceived() {
  const auto selected = _selectedCharm.Value();
  const auto same = selected ? _charms.GetCharm(selected->Id()) : nullptr;
  SetCharmSelected(same ? same : _charms.ActiveCharm());
  if (IsUsedUp(_socket.CharmStatus())) Unsocket().Ignore();
}

void CharmsSelectedModel::OnCharmStatusChanged(CharmStatusType status) {
  if (!IsUsedUp(status)) {
    _refusedCharm = 0;
    return;
  }
  const auto charm = _socket.ActiveCharm();
  if (!charm->Boost() || charm->Boost()->Type != WrappedCharmBoostType::INSTANT_REWARD_PACK) {
    return Unsocket().Ignore();
  }
  _unsocketing.Cancel();
  _unsocketing = CancellationSource();
  UnsocketLater(charm->Id(), _unsocketing.Token()).Ignore();
}

bool CharmsSelectedModel::IsUsedUp(CharmStatusType status) const {
  const auto& charm = _socket.ActiveCharm();
  return charm && charm->CurrentUses() < 1 && status != CharmStatusType::InBoostActive;
}

// Every status and catalogue leads here, and each refusal lets the client fetch the catalogue. So it asks only once.
Task<> CharmsSelectedModel::Unsocket() {
  const int charmId = _socket.ActiveCharm()->Id();
  if (charmId == _refusedCharm) co_return;
  try {
    co_await _charms.RemoveActiveCharm(charmId);
  } catch (...) {
    const auto failure = std::current_exception();
    if (!IsCancellation(failure) && !As<network::WebRequestNetworkException>(failure)) _refusedCharm = charmId;
  }
}

Task<> CharmsSelectedModel::UnsocketLater(int charmId, CancellationToken token) {
  co_await Delay(kNoBoostDurationUnsocketOffset, std::move(token));
  if (IsUsedUp(_socket.CharmStatus()) && _socket.ActiveCharm()->Id() == charmId) co_await Unsocket();
}

}  // namespace qs::charms
