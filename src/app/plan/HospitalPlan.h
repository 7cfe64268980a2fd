// Builds the scene "test02", the hospital with its yard, from the plan in assets/hospital.json.
#pragma once

/* What the objects carry besides their looks, by the names of the components. Each class registers itself,
   NamedComponent<DoorCtrl>("DoorCtrl"), and describes its fields.

   component             on                                fields
   RoleEventBehaviour    scene1/points/..., if of a kind   sceneEventType, and where they apply departmentType, roleSex,
                                                           departmentErrorEffectType, index, unLockObjName
   DepartmentBehaviour   scene1/taps/tap_Poor              _departmentType; its volume is there
   DepartmentLock        scene1/masks/mask_Poor            _departmentType; its child "text" is a SceneText
   DoorCtrl              scene1/doors/door_Poor_1          departmentType, unless it belongs to nobody; its children are the
                                                           leaves "Left" and "Right", and "trigger" with the volume
   ParkingPoleCtrl       scene1/doors/car_park_gate/pole   -
   PharmacyPoleCtrl      .../Pharmacy_unlock/pole          -
   GameSceneEventTarget  scene1/points                     -
   MainCameraCtrl        scene1/camera                     CameraRange, CameraRange2: colliders beside it
   MainScene             MainScene                         -

   They wake in this order, so that MainScene finds everybody who has registered. */
void RegisterHospitalScene(); // makes it known to Scenes::Load
