#pragma once

namespace game {

/// What the panels of the interface demo say in German, as a file in assets/texts would have it.
inline constexpr const char* GermanTexts = R"(
Common.Change = Ändern
Common.Locked = Gesperrt
Common.Selection = Auswahl
Choice.Apply = Übernehmen
Coating.Moss = Moos
Control.DeleteKey = Entf
Control.MoveCamera = Kamera bewegen
Control.MoveCameraOrDecoration = Kamera oder Dekoration bewegen
Control.MoveCameraAmongFish = Kamera bewegen
Control.MoveOrTurn = Zwischen Bewegen und Drehen wechseln
Control.NextDecoration = Nächste Dekoration
Control.NextFish = Nächster Fisch
Control.NextLamp = Nächste Lampe
Control.PreviousDecoration = Vorherige Dekoration
Control.PreviousFish = Vorheriger Fisch
Control.PreviousLamp = Vorherige Lampe
Control.RemoveDecoration = Dekoration entfernen
Control.RemoveFish = Fisch entfernen
Control.ReverseBrush = Halten, um den Pinsel umzukehren
Control.ReverseDecorationStep = Halten für die Gegenrichtung
Control.SelectDecoration = Dekoration auswählen
Control.SelectFish = Fisch auswählen
Control.StepDecoration = Dekoration bewegen oder drehen
Control.ToggleGroundView = Bodenansicht umschalten
Control.ToggleTank = Scheiben ein- und ausblenden
Control.TurnCamera = Umsehen
Control.UseBrush = Pinsel benutzen
Control.UseBrushReversed = Umgekehrt benutzen
Control.Zoom = Zoomen
Decoration.Coating = Belag
Decoration.CoatingShare = Bedeckung
Decoration.DepthAxis = Vor und zurück
Decoration.HeightAxis = Auf und ab
Decoration.Move = Bewegen
Decoration.Size.Caption = Größe ({0})
Decoration.Turn = Drehen
Decoration.WidthAxis = Links und rechts
Fish.Length.Caption = Länge ({0})
Ground.BrushSize = Größe
Ground.BrushStrength = Stärke
Ground.Coating = Belag
Ground.CoatingTool = Belegen
Ground.FirstMaterial = Erstes Material
Ground.HeightTool = Höhe
Ground.PaintTool = Malen
Ground.SecondMaterial = Zweites Material
Ground.SmoothTool = Glätten
GroundMaterial.FineSand = Feiner Sand
GroundMaterial.Soil = Erde
Inspector.AddLamp = Lampe hinzufügen
Inspector.Colours = Farben
Inspector.Copy = Kopieren
Inspector.Edit = Bearbeiten
Inspector.Materials = Materialien
Inspector.Move = Umsetzen
Inspector.Reshape = Neu formen
Inspector.Sell = Verkaufen
Inspector.SellAllDecorations = Alle ungesperrten Dekorationen verkaufen
Inspector.SellAllFish = Alle ungesperrten Fische verkaufen
Inspector.Trim = Stutzen
Light.BarBrightness = Helligkeit
Light.BarColour = Farbe
Light.Heading = Beleuchtung
)";

}
