#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "client/core/app/configuration/tier_type_configuration.h"
#include "client/features/jackpots/jackpot_game.h"
#include "client/gui/widgets/base_incremental_currency_component.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace qs::lobby {

// The backend's names for the families of games whose jackpot bars are joined by a bolt.
struct LinkType {
  static constexpr const char* None = "None";
  static constexpr const char* Quellstar = "Quellstar";
  static constexpr const char* Drellick = "Drellick";
  static constexpr const char* Yulvenne = "Yulvenne";
};

// The value of one jackpot tier. All its texts show the same.
class JackpotTickerView final : public Component {
 public:
  RefList<Text> Texts{"Texts"};
  Ref<GameObject> Loading{"Loading", Presence::Optional};

  // Like Set, but warns if the template has no loading indicator.
  void Initialize(std::int64_t balance);
  // A balance of zero or less shows the loading indicator and leaves the texts as they are.
  void Set(std::int64_t balance);
  void SetFormattedText(const std::string& text);
  // Fits the font size again if a text's length or box has changed. Fitting is too costly to do for every value.
  void RefreshVisuals();

 private:
  struct Fitted {
    std::size_t Length = 0;
    Vector2 Box;
  };

  std::vector<Fitted> _fitted;  // parallel to Texts
};

// The hot form of a type is the type plus 3.
enum class BoltOnType { None, Multiplier, Scalable, Hot, MultiplierHot, ScalableHot };

// A badge on a jackpot bar.
class JackpotBoltOn final : public Component {
 public:
  Setting<BoltOnType> BaseType{"boltOnType"};
  RefList<GameObject> StateContainers{"StateContainers"};  // one for each type from Multiplier on

  void SetHot(bool isHot);

 private:
  void OnCreated() override { SetType(); }
  void SetType();

  bool _isHot = false;
};

struct TierViewProperties {
  RefList<Image> Logos{"Logos"};
  Asset<app::TierTypeConfiguration> TierTypeConfiguration{"TierTypeConfiguration", Presence::Optional};
  Ref<widgets::BaseIncrementalCurrencyComponent> Ticker{"Ticker", Presence::Optional};  // the bar does not drive it
};

// The jackpots of a game, on its tile or on the header of its group.
class JackpotBarView final : public Component {
 public:
  RefList<JackpotTickerView> JackpotTickerViews{"JackpotTickerViews"};  // the top tier first
  RecordList<TierViewProperties> TierViews{"TierViews"};                // parallel to the tickers, or empty
  RefList<JackpotBoltOn> JackpotBoltOns{"JackpotBoltOns"};
  // Where the bolt from the left neighbour ends, and where the one to the right neighbour starts.
  Ref<GameObject> LeftLinkPoint{"_leftLinkPoint", Presence::Optional};
  Ref<GameObject> RightLinkPoint{"_rightLinkPoint", Presence::Optional};

  std::string LinkType = lobby::LinkType::None;  // a tile sets it on its own bar, never on its group's

  // Fills the first tickers and their logos.
  void InitialiseTickers(const jackpots::IJackpotGame& game);
  // Fills the last tickers with fixed values. The types name their logos, and may be fewer than the values.
  void InitialisePlaceholderTickers(std::span<const std::int64_t> values, std::span<const std::string> types);
  // Shows the current values, the highest first. Does nothing if the game is null or the bar is not active.
  void UpdateTickers(const jackpots::IJackpotGame* game);
  void RefreshVisuals();

  void PlayExpansionAnimation();
  void PlayMinimizeAnimation();
  void Reset() { Owner().SetActive(false); }

 private:
  void OnUpdate(float) override { RefreshVisuals(); }
  void SetTierTypeLogo(std::size_t slot, const std::string& tierName);
  void SetHotJackpot(const jackpots::IJackpotTier& topTier);
};

}  // namespace qs::lobby
