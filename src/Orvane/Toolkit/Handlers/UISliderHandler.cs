/*
 * Passes each move of the slider to valueChanged, which dispatches the value and then refreshes
 * the optional label. Setting the value or the maximum from code goes to the slider itself and
 * refreshes the label too. The label's text is read back from the slider, so the slider has to be
 * changed first.
 */
using System.Globalization;
using Engine.Ui;

namespace Orvane;

/// <summary>Dispatches the value of a slider as it moves, and writes it beside it.</summary>
public class UISliderHandler : ControlHandler<Slider>
{
    public enum SLIDER_RETURN_TYPES { INT, FLOAT }

    ACTIONS? actionType;

    public ACTIONS ActionType { get => actionType ?? ACTIONS.NONE; init => actionType = value; }
    public Slider? UISlider { get => Control; init => Control = value; }
    public Label? Text { get; init; }
    public SLIDER_RETURN_TYPES SliderValueType { get; init; }

    public void ManuallySetValue(float value)
    {
        UISlider?.Show(value);
        WriteText();
    }

    public void SetMaxValue(float value)
    {
        UISlider?.SetRange(UISlider.Min, value);
        WriteText();
    }

    public void SetAction(ACTIONS type) => actionType = type;

    protected virtual void valueChanged(float value)
    {
        Dispatch(ActionType, Payload(value));
        WriteText();
    }

    /// <summary>
    /// Without the cast to object the conditional would turn the int back into a float. In INT mode
    /// 2.7 is sent as a boxed 2.
    /// </summary>
    protected object Payload(float value) => SliderValueType == SLIDER_RETURN_TYPES.INT ? (object)(int)value : value;

    protected override void Bind(Slider slider)
    {
        slider.Changed.AddLasting(valueChanged);
        WriteText();
    }

    void WriteText()
    {
        if (Text != null && UISlider != null)
            Text.Text = UISlider.Value.ToString(SliderValueType == SLIDER_RETURN_TYPES.INT ? "F0" : "F1", CultureInfo.InvariantCulture);
    }
}
