/*
 * Ties one currency to the template objects that display it, and shows or hides it by switching
 * its view object as a whole.
 */
#pragma once

#include "client/features/wallet/currency_type.h"
#include "client/gui/widgets/base_incremental_currency_component.h"
#include "engine/scene/fields.h"
#include "engine/scene/game_object.h"
#include "engine/ui/button.h"

namespace qs::topbar {

// One currency of a feature's bar that can show several:
//   RecordList<topbar::TopbarCurrencyItem> Currencies{"_currencies"};
struct TopbarCurrencyItem {
  Setting<wallet::CurrencyType> CurrencyType{"CurrencyType"};
  Ref<widgets::BaseIncrementalCurrencyComponent> CurrencyBalance{"CurrencyBalance"};
  Ref<Button> CurrencyButton{"CurrencyButton"};
  Ref<GameObject> CurrencyView{"CurrencyView"};

  // Const, since it changes the view object and not this record. The balance keeps its number.
  void ShowCurrency() const { CurrencyView->SetActive(true); }
  void HideCurrency() const { CurrencyView->SetActive(false); }
};

}  // namespace qs::topbar
