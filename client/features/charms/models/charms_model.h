#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/charms/forward.h"
#include "api/init/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/charms/charms_model.h"
#include "client/features/charms/models/charm_data.h"
#include "client/features/charms/models/fragment_data.h"

namespace qs::account {
class IUserModel;
}
namespace qs::api::charms {
class ICharmsApi;
}
namespace qs::app {
class ICatchUp;
class IFeatureFlagsModel;
class IServerTimeProvider;
}  // namespace qs::app
namespace qs::tutorials {
class ITutorialModel;
class ITutorialService;
}  // namespace qs::tutorials

namespace qs::charms {

class CharmSocketModel;
class CharmsFragmentsModel;
class CharmsUsagesTradeModel;
struct CharmUsageTradeResult;

// The catalogue of charms, and the requests that change what the player has of them.
class CharmsModel final : public Model, public ICharmsModel {
 public:
  CharmsModel();
  void Reset() override;

  Event<> ActiveCharmUpdated;  // another charm or none is in the socket, or the backend has told its state again

  bool IsFeatureEnabled() const override;
  bool HasAnyCharms() const override { return IsFeatureEnabled() && !_charms.empty(); }

  // All in the backend's order. Every fetch makes new charms.
  const CharmList& Charms() const { return _charms; }
  const std::vector<std::string>& Categories() const { return _categories; }
  const std::vector<std::string>& Rarities() const { return _rarities; }
  const std::shared_ptr<CharmData>& ActiveCharm() const { return _activeCharm; }  // null if the socket is empty

  // Also true for the charm's object of an earlier catalogue.
  bool IsActive(const CharmData& charm) const;

  // Both return null for an unknown id.
  std::shared_ptr<CharmData> GetCharm(int charmId) const;
  std::shared_ptr<CharmData> GetCharmForFragment(const std::string& fragmentId) const;
  // Those that charge in this game.
  CharmList GetCharmsForGame(int gameId) const;
  // The charm in the socket. Null if it doesn't charge in this game.
  std::shared_ptr<CharmData> GetActiveCharmForGame(int gameId) const;
  // Whether the player is still in the tutorial of his first session, which charms must not disturb.
  bool IsAnyTutorialActive() const;

  // Fetches the catalogue. Logs a failure.
  Task<> Startup();
  // Fetches the catalogue. Throws if that fails, and then keeps what it has.
  Task<> Refresh();
  // Fetches what a use costs. Keeps the previous prices if that fails.
  Task<> RefreshUseCosts();

  // Puts a charm into the socket, in the place of the one that is there.
  Task<> SetActiveCharm(int charmId);
  Task<> RemoveActiveCharm(int charmId);
  // Applies the player's fragments to the charms, and returns what that has changed. After a summon, charms at their
  // maximum level are listed only if they are among the summoned fragments.
  Task<SummaryFragmentList> UpgradeCharms(FragmentList summoned = {});
  // Takes the balances of the charms at their maximum level from the player's record.
  void UpdateCharmsFragmentsAmount();
  // Adds uses that were bought. `before` are the charms as they were before the purchase: a catalogue that has arrived
  // since may or may not have the uses already, so it is fetched again.
  void UpdateCharmsUsageAmount(const std::vector<CharmUsageTradeResult>& trades, const CharmList& before);

 private:
  void OnInitData(const std::shared_ptr<api::init::IInitData>& data);
  void SetCatalogue(const api::charms::ICharmsResponse& response);
  // The socket may only be null if the charm is.
  void SetSocket(std::shared_ptr<CharmData> charm, const api::charms::ICharmSocket* socket);
  void ApplyUseCosts();
  Task<> RefreshSocket(int charmId);

  api::charms::ICharmsApi& _api = Inject<api::charms::ICharmsApi>();
  app::IFeatureFlagsModel& _flags = Inject<app::IFeatureFlagsModel>();
  app::ICatchUp& _catchUp = Inject<app::ICatchUp>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  account::IUserModel& _user = Inject<account::IUserModel>();
  tutorials::ITutorialModel& _tutorials = Inject<tutorials::ITutorialModel>();
  tutorials::ITutorialService& _sessions = Inject<tutorials::ITutorialService>();
  CharmSocketModel& _socket = Inject<CharmSocketModel>();
  CharmsUsagesTradeModel& _usages = Inject<CharmsUsagesTradeModel>();
  CharmsFragmentsModel& _fragments = Inject<CharmsFragmentsModel>();

  std::string _charmsUrl;  // only says that the backend has charms
  CharmList _charms;
  std::vector<std::string> _categories;
  std::vector<std::string> _rarities;
  std::shared_ptr<CharmData> _activeCharm;
};

}  // namespace qs::charms
