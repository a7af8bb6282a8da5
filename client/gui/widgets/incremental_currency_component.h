#pragma once

#include "client/gui/widgets/base_incremental_currency_component.h"
#include "engine/ui/text.h"

namespace qs::widgets {

// Shows the count in the text of its own object.
class IncrementalCurrencyComponent : public BaseIncrementalCurrencyComponent {
 protected:
  void SetFormattedText(const std::string& text) override;

 private:
  Sibling<Text> _text;
};

// Shows the count in several texts at once.
class MultipleIncrementalCurrencyComponent : public BaseIncrementalCurrencyComponent {
 public:
  RefList<Text> Texts{"Texts"};

 protected:
  void SetFormattedText(const std::string& text) override;
};

}  // namespace qs::widgets
