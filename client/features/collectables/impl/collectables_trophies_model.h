/*
 * Declares the model that holds the player's trophies by season and knows which of them are still
 * unseen. Refresh fills it from the backend, the getters read the stored result, and single
 * trophies can be marked as achieved between two fetches. Seasons and unseen trophies are shared
 * objects, so a change made through one list shows in the other.
 */
#pragma once

#include "api/shared/forward.h"
#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/collectables/collectables_trophies_model.h"
#include "client/features/collectables/impl/trophy_currency.h"

namespace qs::account {
class IUserService;
}
namespace qs::network {
class IMeridialService;
}

namespace qs::collectables {

class CollectablesManager;

class CollectablesTrophiesModel final : public Model, public ICollectablesTrophiesModel {
 public:
  void Initialize() override;

  const std::vector<std::shared_ptr<SeasonTrophiesData>>& TrophiesData() const override { return _seasons; }
  bool IsTrophiesAvailable() const override { return _isAvailable; }
  bool HasUnseenTrophies() const override { return !_unseen.empty(); }
  const std::string& ActiveSeason() const override { return _activeSeason; }
  std::shared_ptr<SeasonTrophiesData> GetSeasonTrophiesData(const std::string& seasonName) const override;

  std::shared_ptr<IPromise<>> Refresh() override;
  void UpdateTrophyAsAchieved(const TrophyData& trophy) override;
  void MarkAllTrophiesSeen() override;

 private:
  using SeasonCurrencies = std::vector<TrophyCurrency>;

  void OnUserChanged();
  Task<> Fetch();
  std::vector<SeasonCurrencies> ReadSeasons(api::shared::IPlayer& player) const;
  bool IsValid(const SeasonCurrencies& season) const;
  // Takes just groups that IsValid accepted, as it relies on a complete set of rarities and a
  // numeric position.
  void UpdateSeason(const SeasonCurrencies& currencies);
  void SortSeasons();
  void OnTrophySeen(TrophyData& trophy);

  network::IMeridialService& _meridial = Inject<network::IMeridialService>();
  CollectablesManager& _store = Inject<CollectablesManager>();
  account::IUserService& _user = Inject<account::IUserService>();

  std::vector<std::shared_ptr<SeasonTrophiesData>> _seasons;
  std::vector<std::shared_ptr<TrophyData>> _unseen;  // the same objects as in _seasons
  // In the format of the trophy names, which can differ from the name in the store.
  std::string _activeSeason;
  // False until a fetch succeeds, and again while the next one runs. _seasons may be filled
  // meanwhile.
  bool _isAvailable = false;
};

}  // namespace qs::collectables
