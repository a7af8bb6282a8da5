#pragma once

#include <vector>

#include "engine/math.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"

namespace qs::starscapes {

// A constellation on a sector's map.
class ConstellationItem final : public Component {
 public:
  Event<int> ConstellationItemClicked;  // the constellation's id

  void Configure(int constellationId, Vector2 position);
  void SetInteractable(bool isInteractable) { _constellationButton->Interactable = isInteractable; }

 private:
  void OnCreated() override;

  Ref<Button> _constellationButton{"ConstellationButton"};
  int _constellationId = 0;
};

// Leads from a constellation to one that depends on it.
class ConstellationLineItem final : public Component {
 public:
  void Configure(Vector2 from, Vector2 to, int points);

 private:
  // For a canvas without a camera, which shows no line renderers. It is stretched over the whole way.
  Ref<RectTransform> _band{"_band", Presence::Optional};
};

// Marks the constellation that the player has selected.
class ConstellationSelectionIndicator final : public Component {
 public:
  void SetSelectedConstellation(const ConstellationItem& item);
  void Disable() { Owner().SetActive(false); }
};

// Points at equal distances on the way from (0, 0) to `end`.
std::vector<Vector3> PointsOnTheWay(Vector2 end, int count);

// Puts a line at `from`, and draws it to `to` with all line renderers that it has.
void LayOutLine(GameObject& line, Vector2 from, Vector2 to, int points);

}  // namespace qs::starscapes
