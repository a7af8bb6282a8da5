/*
 * Checks the components that write colours, offsets and times into shader materials. The tests ask
 * two things: which value arrives for a given time or setting, and whether it lands in a copy of
 * the effect's own or in a material shared with others. A shared material is therefore put in
 * place before the effect is created, and both it and the one in use are read afterwards. The
 * waits are multiples of the 1/32 second frame, which binary fractions hold exactly, so many
 * results can be compared for equality.
 */
#include "base/json.h"
#include "client/gui/effects/components/animate_material.h"
#include "client/gui/effects/components/led_lights.h"
#include "client/gui/effects/components/material_colors.h"
#include "client/gui/effects/components/shader_clocks.h"
#include "client/gui/effects/components/shine_effects.h"
#include "client/gui/effects/components/test/effect_test.h"
#include "client/gui/effects/ui_shine_effect_controller.h"
#include "engine/motion/clip_player.h"

namespace qs::effects {

namespace {

using MaterialEffects = EffectTest;

// The effect's object must carry a graphic that has a material, as both are dereferenced.
const Material& MaterialOf(const Component& effect) { return *effect.Owner().Get<Graphic>()->SharedMaterial(); }

TEST_F(MaterialEffects, ShineWaitsSweepsAndLeavesNoHighlight) {
  auto& shine = _stage.Open<UIShineEffectController>();
  const Material& material = *shine.TargetImage->SharedMaterial();
  EXPECT_EQ(material.GetTexture("_ShineTex"), shine.ShineTexture.Get());
  shine.EaseType = Easing::Linear;
  const struct {
    float Speed, Time, Position;
  } cases[] = {{1, 0.25f, 0}, {1, 1, 0.5f}, {1, 2.25f, 1}, {1, 2.75f, 0.25f}, {4, 3.5f, 0.75f}, {4, 5.5f, 0.25f}};
  for (const auto& each : cases) {
    shine.Speed = each.Speed;
    // Starts the timing afresh, even in the middle of the sweep left over from the case before.
    shine.StartShineEffect();
    _stage.Wait(each.Time);
    EXPECT_FLOAT_EQ(material.GetFloat("_ShinePosition"), each.Position) << each.Speed << " " << each.Time;
  }
  // The last case stopped at 0.25, so disabling has to put the position back to 0. The 6 seconds
  // are longer than any cycle above and would reveal a sweep that was still running.
  shine.SetEnabled(false);
  _stage.Wait(6);
  EXPECT_EQ(material.GetFloat("_ShinePosition"), 0);
}

TEST_F(MaterialEffects, ShineIsMappedOntoItsAreaOfTheScreen) {
  auto& shine = _stage.Open<UIShineEffectController>();
  shine.TargetCoordinatesRectTransform->SetSizeDelta({960, 270});
  shine.TargetCoordinatesRectTransform->SetPosition({960, 405});
  _stage.Step();
  // The area spans 480 to 1440 of 1920 across and 270 to 540 of 1080 up. The vector holds the
  // lower left and then the upper right corner as fractions of the screen.
  EXPECT_EQ(shine.TargetImage->SharedMaterial()->GetVector("_ShineAnchors"), (Vector4{0.25f, 0.25f, 0.75f, 0.5f}));
}

TEST_F(MaterialEffects, SomeWriteToTheSharedMaterialButNoneToTheDefaultOne) {
  const struct {
    const char* Effect;
    const char* Parameter;
    bool IsShared;
  } cases[] = {{"UIShineEffectWithMaskController", "_ShineMaskFactor", true},
               {"TwoColorAdditiveMaterialController", "_GlowColor", true},
               {"ZarnelBonusBottomBarViewLogoFXController", "_ShineTint", false},
               {"UILEDLightController", "_EdgeColor", false},
               {"ShaderOffsetByDeltaTime", "_OffsetX", false}};
  for (const auto& each : cases) {
    SCOPED_TRACE(each.Effect);
    const auto skeleton = GrowTemplate(*ComponentType::Find(each.Effect), "Effect");
    EXPECT_TRUE(_stage.Open(*skeleton).Get<Graphic>()->SharedMaterial()->Has(each.Parameter));
    EXPECT_FALSE(Material::ForInterface()->Has(each.Parameter));

    const auto shared = Make<Material>("Glow");
    skeleton->Get<Graphic>()->SetMaterial(shared);
    EXPECT_TRUE(_stage.Open(*skeleton).Get<Graphic>()->SharedMaterial()->Has(each.Parameter));
    EXPECT_EQ(shared->Has(each.Parameter), each.IsShared);
  }
}

TEST_F(MaterialEffects, TheLogosLightTurnsAnticlockwise) {
  const auto& logo = Open<ZarnelBonusBottomBarViewLogoFXController>(R"("LightDirection": 90)");
  const Vector4 light = MaterialOf(logo).GetVector("_LightPosition");
  // Zero degrees points up, so a quarter turn anticlockwise points left; clockwise would give +1.
  EXPECT_TRUE(IsAt(Vector3(light.X, light.Y, light.Z), Vector3(-1, 0)));
}

TEST_F(MaterialEffects, SlotsAreWrittenByTypeAndBlankOnesSkipped) {
  // Type 1 is a vector, type 2 a colour, and a slot without a type is a float. Slot 3 has a type
  // that is not written at all.
  const auto& effect = Open<AnimateMaterialOnMeshGraphic>(R"(
      "_property1.PropertyInternalName": "_Cut", "_property1.FloatValue": 1,
      "_property2.PropertyInternalName": "   ",
      "_property3.PropertyInternalName": "_Odd", "_property3.ShaderPropertyType": 3,
      "_property4.PropertyInternalName": "_Way", "_property4.ShaderPropertyType": 1,
      "_property4.VectorValue": [1, 2, 3, 4],
      "_property5.PropertyInternalName": "_Glow", "_property5.ShaderPropertyType": 2, "_property5.ColorValue": [1, 0, 0],
      "_property7.PropertyInternalName": "_Cut", "_property7.FloatValue": 7)");
  const Material& material = MaterialOf(effect);
  // Three names are new: _Cut, _Way and _Glow. Slots 1 and 7 share _Cut, and the later one wins
  // with 7.
  EXPECT_EQ(material.Values().size(), Material::ForInterface()->Values().size() + 3);
  EXPECT_EQ(material.GetFloat("_Cut"), 7);
  EXPECT_EQ(material.GetVector("_Way"), (Vector4{1, 2, 3, 4}));
  EXPECT_EQ(material.GetColor("_Glow").R, 1);
}

TEST_F(MaterialEffects, EachRendererGetsItsOwnCopyToAnimate) {
  for (const char* name :
       {"AnimateMaterialOnLineRenderer", "AnimateMaterialOnParticleSystem", "AnimateMaterialOnRenderer"}) {
    const auto skeleton = GrowTemplate(*ComponentType::Find(name), name);
    // A template that brings no renderer of its own gets a line renderer, so that all three
    // effects go through the same checks.
    Renderer& renderer = skeleton->Get<Renderer>() ? *skeleton->Get<Renderer>() : skeleton->Add<LineRenderer>();
    const auto shared = Make<Material>("Glow");
    renderer.SetMaterial(shared);
    skeleton->Get<AnimateMaterial>()->Properties[0].PropertyInternalName = "_Cut";
    EXPECT_TRUE(_stage.Open(*skeleton).Get<Renderer>()->SharedMaterial()->Has("_Cut")) << name;
    EXPECT_FALSE(shared->Has("_Cut")) << name;
  }
}

TEST_F(MaterialEffects, TheTriggerRemovesTheFrameOfLagBehindAClip) {
  // Kept inactive until the script reference and the property name are set, so that the components
  // find both when they are created.
  GameObject& object = AddInactive();
  object.Add<Image>();
  auto& effect = object.Add<AnimateMaterial>();
  object.Add<AnimateMaterialTrigger>().AnimateMaterialScript = &effect;
  effect.Properties[0].PropertyInternalName = "_Cut";
  object.SetActive(true);
  // The value rises by 32 in a second, which is 1 a frame, so a difference of 1 means one frame of
  // lag. The four readings take 12 of the clip's 32 frames, so it is still running at the last
  // one.
  object.Add<ClipPlayer>().Play(
      ReadClip(Json::Parse(R"({"tracks": {"AnimateMaterial._property1.FloatValue": [[0, 0], [1, 32]]}})"), "Wipe"));
  const auto lag = [&] {
    _stage.Step(3);
    return effect.Properties[0].FloatValue - MaterialOf(effect).GetFloat("_Cut");
  };
  EXPECT_NEAR(lag(), 1, 0.001f);
  CallOperation(object, "StartMaterial_Anim");
  // Starting twice must not need two stops: the single stop below brings the lag back.
  CallOperation(object, "StartMaterial_Anim");
  EXPECT_EQ(lag(), 0);
  CallOperation(object, "StopMaterial_Anim");
  EXPECT_NEAR(lag(), 1, 0.001f);
  CallOperation(object, "StartMaterial_Anim");
  // An inactive effect is no longer helped by the trigger, although that has been started.
  effect.Active = false;
  EXPECT_NEAR(lag(), 1, 0.001f);
}

TEST_F(MaterialEffects, ShaderTimeIsASawToothFromItsMinimum) {
  const struct {
    float Min, Max, Time, Value;
  } cases[] = {{0, 2, 1.5f, 1.5f}, {0, 2, 2, 0}, {3, 5, 0.5f, 3.5f}, {3, 5, 2.25f, 3.25f}, {3, 3, 1, 3}};
  for (const auto& each : cases) {
    const auto skeleton = GrowTemplate<RepeatingShaderTime>();
    ShaderTimeLoop& loop = skeleton->Get<RepeatingShaderTime>()->ShadersUsingTime[0];
    const auto shared = Make<Material>("Waves");
    // Set on the template before it is instantiated. The effect writes to the shared material, so
    // the test can read the result from there.
    loop.Image->SetMaterial(shared);
    loop.TimePropertyName = "_Phase";
    loop.MinValue = each.Min;
    loop.MaxValue = each.Max;
    GameObject& object = Instantiate(*skeleton, &_stage.Canvas());
    _stage.Wait(each.Time);
    EXPECT_EQ(shared->GetFloat("_Phase"), each.Value) << each.Min << " " << each.Max << " " << each.Time;
    DestroyNow(object);
  }
}

TEST_F(MaterialEffects, TheScrollerWrapsAndTheOffsetGrows) {
  const auto& scroller = Open<MeshGraphicTextureScroller>(R"("ScrollSpeedV": 2)");
  const auto& offset = Open<ShaderOffsetByDeltaTime>(R"("_speed": [32, -64])");
  // The scroller goes by the time since the game started, not since it was created. At 2.25
  // seconds U is 0.5 × 2.25 = 1.125 and V is 2 × 2.25 = 4.5, of which 0.125 and 0.5 remain.
  _stage.WaitUntil([&] { return _stage.Engine().Time().SinceStart >= 2.25; });
  EXPECT_EQ(MaterialOf(scroller).GetTextureOffset("_MainTex"), (Vector2{0.125f, 0.5f}));
  const float before = MaterialOf(offset).GetFloat("_OffsetY");
  _stage.Step(2);
  // Two frames at -64 a second make -4, with no wrapping.
  EXPECT_EQ(MaterialOf(offset).GetFloat("_OffsetY"), before - 4);
}

TEST_F(MaterialEffects, ParticlesAndTrailsAreTintedApart) {
  GameObject& object = AddInactive();
  object.Add<ParticleSystemMaterialController>().Alpha = 0.5f;
  object.Add<ParticleSystemTrailMaterialController>().MaterialColor = {1, 0, 0, 0};
  const auto shared = Make<Material>("Sparks");
  auto& renderer = *object.Get<ParticleRenderer>();
  // The first entry is for the particles and the second for the trails. Using one material for
  // both shows that each controller tints a copy of its own.
  renderer.SetMaterials({shared, shared});
  object.SetActive(true);
  EXPECT_EQ(renderer.SharedMaterial()->GetColor("_TintColor"), (Color{1, 1, 1, 0.5f}));
  // Alpha replaces the colour's own, so the 0 given above becomes the default of 1.
  EXPECT_EQ(renderer.TrailMaterial()->GetColor("_TintColor"), (Color{1, 0, 0, 1}));
  EXPECT_FALSE(shared->Has("_TintColor"));

  EXPECT_EQ(Open<ParticleSystemMaterialController>().Owner().Get<Renderer>()->SharedMaterial(), nullptr);
}

TEST_F(MaterialEffects, BothTopBarLightsShowTheChosenPalette) {
  auto& lights = _stage.Open<TopbarLEDLightFXController>();
  // Only the pink glow is changed, so the return to the default palette must bring back the
  // default colour.
  lights.ColorPalettePink->LEDGlowColor = {1, 0, 1, 1};
  CallOperation(lights.Owner(), "SetPinkColorPalette");
  EXPECT_EQ(lights.LEDLightLeft->SharedMaterial(), lights.LEDLightRight->SharedMaterial());
  EXPECT_EQ(lights.LEDLightRight->SharedMaterial()->GetColor("_GlowColor"), (Color{1, 0, 1, 1}));
  EXPECT_EQ(lights.ActiveColorPalette(), QSColorPalette::Pink);
  lights.SetDefaultColorPalette();
  EXPECT_EQ(lights.LEDLightRight->SharedMaterial()->GetColor("_GlowColor"), Color());
}

}  // namespace

}  // namespace qs::effects
