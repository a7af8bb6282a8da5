/*
 * Draws a constellation from its model and a configuration that holds the picture, star positions
 * and lines. Each update clears the former items and builds new ones, stars first, because the
 * lines look up their ends in _stars by index. The loader switches between this view and a
 * spinner, and passes the constellation on once it can be shown.
 */
#include "client/features/starscapes/constellation/starscapes_constellation_view.h"

#include <cmath>
#include <numbers>

#include "base/random_number_generator.h"
#include "client/features/starscapes/data/sector.h"
#include "client/features/starscapes/starscapes_extensions.h"

namespace qs::starscapes {
namespace {

// The square root spreads the points evenly over the disc; without it they would crowd at the
// centre. A random number of 0.25 gives half the radius, and the disc within that half holds just
// a quarter of the area.
Vector2 RandomPointWithin(float radius) {
  const float distance = radius * std::sqrt(RandomNumberGenerator::RandomNumber(0.0f, 1.0f));
  const float angle = RandomNumberGenerator::RandomNumber(0.0f, 2 * std::numbers::pi_v<float>);
  return {distance * std::cos(angle), distance * std::sin(angle)};
}

}  // namespace

void StarscapesConstellationView::UpdateConstellationView(
    const Constellation& constellation, const std::shared_ptr<StarscapesConstellationConfiguration>& configuration,
    ConstellationItemStatus status) {
  ClearView();
  // A null configuration is valid and selects the default one, for the picture as well as for the
  // layout.
  const auto& used = configuration ? *configuration : *_defaultConfiguration.Get();
  if (_notificationBadge) _notificationBadge->UpdateBadgeNotification(constellation.AreGemsSufficient());
  if (_constellationImage) ShowPicture(constellation, used);
  AddStars(constellation, used, status);
  AddLines(used);
}

// Destroys the owners of the items, not just the items, and then empties the handles and lists.
// AddStars and AddLines append, so without this step line indices would point to stars of the
// former constellation.
void StarscapesConstellationView::ClearView() {
  if (_marker) Destroy(_marker->Owner());
  for (const auto& each : _stars) {
    if (each) Destroy(each->Owner());
  }
  for (const auto& each : _lines) {
    if (each) Destroy(each->Owner());
  }
  _marker = nullptr;
  _stars.clear();
  _lines.clear();
}

void StarscapesConstellationView::ShowPicture(const Constellation& constellation,
                                              const StarscapesConstellationConfiguration& configuration) {
  const auto sector = constellation.GetSector();
  // A constellation without a sector counts as not classic and gets the ordinary materials.
  const bool isClassic = sector && StarscapesExtensions::IsClassicSector(*sector);
  _constellationImage->SetSprite(configuration.ConstellationImage.Get());
  const auto& material = constellation.IsCompleted() ? (isClassic ? _classicCompleteMaterial : _completeMaterial)
                                                     : (isClassic ? _classicDefaultMaterial : _defaultMaterial);
  _constellationImage->SetMaterial(material.Get());
}

void StarscapesConstellationView::AddStars(const Constellation& constellation,
                                           const StarscapesConstellationConfiguration& configuration,
                                           ConstellationItemStatus status) {
  // Holds one status per star in the same order, so the index i serves the statuses, the positions
  // and the constellation's stars alike.
  const auto statuses = StarStatusesOf(constellation);
  const auto current = StarscapesExtensions::GetNextAvailableStar(constellation);
  const std::vector<Vector2>& positions = configuration.StarPositions;
  for (std::size_t i = 0; i < statuses.size(); ++i) {
    // The layout may have fewer positions than the constellation has stars. With 3 positions and 5
    // stars, the stars at 3 and 4 land at random points around the container's origin, and at new
    // ones after each update.
    const Vector2 position =
        i < positions.size() ? positions[i] : RandomPointWithin(configuration.ExcessiveStarsDistributionRadius);
    StarItem& star = _templates->StarItemTemplate.Create(_starsContainer.Get());
    star.SetStatus(statuses[i]);
    star.Owner().Rect().SetLocalPosition({position.X, position.Y, 0});
    _stars.push_back(&star);
    // Only the current star of an available constellation gets the marker. If there is no current
    // star, none matches, so current isn't null when it is dereferenced below.
    if (status != ConstellationItemStatus::Available || constellation.Stars()[i] != current) continue;
    _marker = &_starInProgress.Create(_starsContainer.Get());
    // Copies the world position, so the star has to be placed before the marker.
    _marker->Owner().Rect().SetPosition(star.Owner().Rect().Position());
    _marker->Configure(*current);
  }
}

void StarscapesConstellationView::AddLines(const StarscapesConstellationConfiguration& configuration) {
  for (const auto& each : configuration.LineDatas) {
    // Leaves out a line whose ends aren't both among the drawn stars, which also keeps the two
    // lookups in _stars within bounds.
    if (!each->Joins(_stars.size())) continue;
    StarLineItem& line = _templates->StarLineItemTemplate.Create(_linesContainer.Get());
    line.Join(*_stars[each->StarAIndex], *_stars[each->StarBIndex]);
    _lines.push_back(&line);
  }
}

// Exactly one of the two objects is active after this call: the spinner while loading, otherwise
// the view.
void StarscapesConstellationLoader::SetObjectsActive(bool isLoading) {
  _constellationView->Owner().SetActive(!isLoading);
  _loadingSpinner->SetActive(isLoading);
}

// Ends the loading state, so no separate call to SetObjectsActive is needed. The configuration may
// be null here too, as the view then falls back on its default.
void StarscapesConstellationLoader::ShowConstellation(
    const Constellation& constellation, const std::shared_ptr<StarscapesConstellationConfiguration>& configuration,
    ConstellationItemStatus status) {
  SetObjectsActive(false);
  _constellationView->UpdateConstellationView(constellation, configuration, status);
}

}  // namespace qs::starscapes
