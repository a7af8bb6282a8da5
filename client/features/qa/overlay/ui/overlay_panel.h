#pragma once

#include <span>
#include <string>
#include <vector>

#include "client/features/qa/overlay/ui/overlay_parts.h"
#include "client/features/qa/profiling/profiling_tools.h"
#include "engine/engine.h"

namespace qs::qa {

inline ProfilingTools& Profiling() { return Engine::Current().Get<ProfilingTools>(); }

// A panel of the overlay, which can be folded. It refreshes itself once a second.
class OverlayPanel : public Component {
 public:
  RefList<GameObject> ObjectsToDisableWhenHidden{"_objectsToDisableWhenHidden"};
  RefList<GameObject> ProductionBuildWarnings{"_productionBuildWarnings"};  // its figures say less
  Ref<Button> ShowOrHideButton{"_showOrHideButton"};
  Ref<Text> ShowOrHideButtonText{"_showOrHideButtonText"};

  void OnCreated() override;
  void OnUpdate(float seconds) override;
  virtual void Refresh() {}

 private:
  void ShowOrHide();

  float _secondsToRefresh = 0;
};

// What a panel shows of the client. Without a source, the row reads "n/a".
struct Property {
  const char* Label;
  std::string (*Value)() = nullptr;
  bool IsLong = false;  // needs room for several lines
};

// The rows of tables of properties.
class PropertyRows {
 public:
  void Add(std::span<const Property> properties, GameObject& parent, const PropertyView& original);
  void Add(const Property& property, GameObject& parent, const PropertyView& original);
  void Refresh() const;

 private:
  struct Row {
    Handle<Text> Shown;
    std::string (*Value)();
  };
  std::vector<Row> _rows;
};

// Rows that follow a collection, in its order.
template <class Row>
struct RowList {
  Ref<GameObject> Parent{"_parent"};
  TemplateRef<Row> Original{"_row"};

  // Calls `show` with a row and an entry, for each entry.
  template <class Entries, class Show>
  void Follow(const Entries& entries, Show show) {
    std::size_t count = 0;
    for (const auto& entry : entries) {
      if (count == Rows.size()) Rows.push_back(&Original.Create(&*Parent));
      show(*Rows[count++], entry);
    }
    for (std::size_t i = count; i < Rows.size(); ++i) Destroy(Rows[i]->Owner());
    Rows.resize(count);
  }

  std::vector<Handle<Row>> Rows;
};

}  // namespace qs::qa
