/*
 * Builds the drawing objects in the scene of the current engine, which must exist before a
 * LayerScene is made. The constructor sets up the camera with the whole screen as game area and
 * then initializes the objects. After that a test adds textures, sends sprite commands and moves
 * masks through the same calls that frames use. The struct holds references, while the scene owns
 * the objects.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "client/features/script_rendering/frames/commands.h"
#include "client/features/script_rendering/materials/materials_factory.h"
#include "client/features/script_rendering/objects/base_poolable.h"
#include "client/features/script_rendering/objects/mask_manager.h"
#include "client/features/script_rendering/objects/tessaline_camera.h"
#include "client/features/script_rendering/objects/tessaline_objects.h"
#include "engine/engine.h"
#include "engine/graphics/material.h"
#include "engine/graphics/texture.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"

namespace qs::script_rendering {

// The part of the rendering layer that draws, without a page. The game fills the screen of the running engine.
struct LayerScene {
  // Must stay the first member: the others are initialized in the order of their declaration and
  // are added to this object.
  GameObject& Root = Engine::Current().GetScene().Create("Pellacor");
  MaterialsFactory& Materials = Root.Add<MaterialsFactory>();
  TessalineObjects& Objects = Root.Add<TessalineObjects>();
  MaskManager& Masks = Root.Add<MaskManager>();
  TessalineCamera& LayerCamera = Root.AddChild("PellacorCamera").Add<TessalineCamera>();

  LayerScene() {
    auto& camera = LayerCamera.Owner().Add<Camera>();
    camera.CullingMask = 1 << BasePoolable::kRenderingLayer;
    LayerCamera.SetCamera(camera);
    const Vector2 screen = Platform::Get<IScreen>().Size();
    LayerCamera.SetGameViewRectangle(0, 0, screen.X, screen.Y);
    Objects.Init();
  }

  void AddTexture(std::uint32_t hash, const std::shared_ptr<Texture>& texture = Texture::White()) {
    const auto material = Make<Material>("Pellacor/Alpha");
    // The second texture coordinates carry the rectangle of the mask, and this switch makes the
    // material clip by them.
    material->Set(Material::kClipsBySecondUvs, 1);
    Materials.InsertDynamicTextureAsset(texture, hash, *material);
  }

  static Sprite2dCommand SpriteOf(std::uint32_t id, std::uint32_t texture, const Rectangle& area) {
    Sprite2dCommand sprite;
    sprite.ElementId = id;
    sprite.Hash = texture;
    sprite.X = area.X;
    sprite.Y = area.Y;
    sprite.Width = area.Width;
    sprite.Height = area.Height;
    sprite.Scale = {1, 1, 1};
    sprite.UVs = {0, 0, 1, 1};
    sprite.Opacity = 1;
    sprite.SpriteMaskInfo.MaskMode = 1;
    return sprite;
  }

  // Moves the mask of that material to a rectangle of the game, measured from its top left corner.
  void PlaceMask(std::uint32_t materialHash, const Rectangle& area) {
    UpdateMaskCommand command;
    command.MaterialHash = materialHash;
    command.X = area.X;
    // The y axis of the game points up from its top edge. An area with Y 0 and Height 1050 is
    // placed at -1050, and its vertices reach from 0 to 1050, so the mask ends at the top edge.
    command.Y = -area.YMax();
    command.ScaleX = command.ScaleY = command.ScaleZ = 1;
    // Three corners describe the rectangle: top left, bottom left and top right.
    command.Vertices = {Vector3(0, area.Height), {0, 0}, {area.Width, area.Height}};
    Objects.ProcessUpdateMaskCommand(command);
  }
};

}  // namespace qs::script_rendering
