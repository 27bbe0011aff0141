/*
 * Draws line charts in the colours and font of the page's theme. Loading the module registers the
 * chart parts and sets the defaults for all charts; after that, `drawLines` turns the figures into
 * datasets and either makes a chart or refills the one it is given. The caller keeps the returned
 * chart and hands it back for the next drawing.
 */
import { CategoryScale, Chart, Filler, Legend, LinearScale, LineController, LineElement, PointElement, Tooltip } from 'chart.js'
import { color } from 'chart.js/helpers'
import type { ChartLine } from './LineChart.vue'

// Chart.js knows just the parts registered here; an option that needs another one, such as a bar
// or a time scale, needs it added.
Chart.register(CategoryScale, Filler, Legend, LinearScale, LineController, LineElement, PointElement, Tooltip)
/**
 * The defaults below are read from it once, at loading, so the theme's styles must be there by
 * then.
 */
const theme = getComputedStyle(document.documentElement)
const colour = (name: string) => theme.getPropertyValue(`--color-${name}`)
Chart.defaults.font.family = theme.getPropertyValue('--font-sans')
Chart.defaults.font.size = 11
Chart.defaults.color = colour('muted')

export type LineChart = Chart<'line', number[], string>

interface Figures {
  labels: string[]
  lines: ChartLine[]
  /**
   * Left out, the top of the scale follows from the data.
   */
  max?: number
}

/**
 * By the place of a line that brings no colour of its own. There are three, so a fourth line has
 * to bring one.
 */
const colours = [colour('accent'), '#2f80ed', '#12a15f']

const datasetsOf = (lines: ChartLine[]) =>
  lines.map(({ name, data, colour }, at) => {
    const borderColor = colour ?? colours[at]!
    return {
      label: name,
      data,
      borderColor,
      backgroundColor: color(borderColor).alpha(0.08).rgbString(),
      pointBackgroundColor: '#fff',
      borderWidth: 2,
      pointRadius: 2.5,
      // Room for the marks on the edges of the scale.
      clip: 4,
      tension: 0.35,
      fill: true,
    }
  })

/** Draws the figures, into the chart that is there already if there is one. */
export function drawLines(canvas: HTMLCanvasElement, { labels, lines, max }: Figures, chart?: LineChart): LineChart {
  const data = { labels, datasets: datasetsOf(lines) }
  if (chart) {
    // Replaces labels and datasets in the same chart; the options stay as they were first set.
    Object.assign(chart.data, data)
    chart.update()
    return chart
  }
  // An empty label means that the caller has thinned the labels out already, as in "1", "", "3",
  // so Chart.js must not skip more of them.
  return new Chart(canvas, {
    type: 'line',
    data,
    options: {
      maintainAspectRatio: false,
      interaction: { mode: 'index', intersect: false },
      plugins: {
        legend: { display: lines.length > 1, align: 'end', labels: { boxWidth: 8, boxHeight: 8, usePointStyle: true } },
        tooltip: { usePointStyle: true },
      },
      scales: {
        x: { grid: { display: false }, ticks: { maxRotation: 0, autoSkipPadding: 8, autoSkip: !labels.includes('') } },
        y: {
          min: 0,
          max,
          border: { display: false, dash: [4, 4] },
          grid: { color: colour('line') },
          ticks: { maxTicksLimit: 6, includeBounds: false },
        },
      },
    },
  })
}
